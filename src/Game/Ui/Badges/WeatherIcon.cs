/*
 * Puts the sprite that IconManager picks for a weather and time of day into one image.
 */
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The icon of a race's weather.</summary>
public sealed class WeatherIcon : Component
{
    public Image WeatherImage = null!;

    public void SetData(WeatherConditions weather, TimeOfDay time) => WeatherImage.Sprite = IconManager.SpriteFromWeather(weather, time);
}
