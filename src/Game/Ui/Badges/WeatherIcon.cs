using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The sky over a race.</summary>
public sealed class WeatherIcon : Component
{
    public Image WeatherImage = null!;

    public void SetData(WeatherConditions weather, TimeOfDay time) => WeatherImage.Sprite = IconManager.SpriteFromWeather(weather, time);
}
