namespace Klavern;

public sealed partial class Horse
{
    /// <summary>The actor that shows this horse in 3D; null without one, or once it is destroyed.</summary>
    public HorseActor? Model
    {
        get => field is { IsAlive: true } ? field : null;
        set;
    }
}
