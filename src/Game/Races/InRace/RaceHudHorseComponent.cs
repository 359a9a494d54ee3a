using Klavern.Engine;

namespace Klavern;

/// <summary>One runner's marker on the track strip. A tap asks the camera to follow it.</summary>
public sealed class RaceHudHorseComponent : Component
{
    public static BkEvent<RaceHudHorseComponent> OnTapped = new();

    public JockeySilkColorComponent Silks = null!;
    public Node YouMarkerMount = null!;
    public Node CameraMarkerMount = null!;

    public Horse MyHorse { get; private set; } = null!;

    /// <summary>Where the marker stands on the strip: at first by post position, from the first sorting on by its place from the rear.</summary>
    public int Position { get; set; }

    public void SetData(Horse horse, int postPosition)
    {
        (MyHorse, Position) = (horse, postPosition);
        Silks.SetData(horse, postPosition);
    }

    public void OnComponentTapped() => OnTapped.Raise(this);
}
