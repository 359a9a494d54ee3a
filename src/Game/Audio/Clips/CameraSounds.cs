using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>The sounds of a press camera: the mirror, the flash, the shutter.</summary>
internal static class CameraSounds
{
    public static Tape Flash()
    {
        var random = new Random(111);
        var flash = Hiss.White(0.14, random).Through(Filter.BandPass(2600, 0.6)).Decaying(0.12).Shaped((0, 0), (0.002, 1), (0.12, 1), (0.14, 0));
        return new Tape(0.5).Add(ButtonSounds.Knock(640, 0.03), gain: 0.7, pan: -0.1).Add(ButtonSounds.Plate(3100, 0.05), 0.004, 0.3).Add(flash, 0.035, 0.5)
            .Add(ButtonSounds.Knock(820, 0.03), 0.095, 0.8, 0.1).Add(ButtonSounds.Plate(2500, 0.06), 0.1, 0.25)
            .In(new Hall(0.35, 5000, 0.4), 0.25).FadeOut(0.12);
    }
}
