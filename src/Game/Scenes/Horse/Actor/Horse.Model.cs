namespace Klavern;

public sealed partial class Horse
{
    /// <summary>The actor that shows this horse in 3D, if any.</summary>
    public HorseActor? Model { get; set; }
}
