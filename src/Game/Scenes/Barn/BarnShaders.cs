using Klavern.Engine;

namespace Klavern;

/// <summary>The shaders of things whose light does not change, and of light in dusty air.</summary>
internal static class BarnShaders
{
    public const string Baked = "Barn/Baked", Shine = "Barn/Shine", Stalks = "Barn/Stalks";

    public static void Register()
    {
        if (Shaders.Exists(Baked)) return;
        Shaders.Add(Baked, Shaders.ReadText(typeof(BarnShaders).Assembly, "baked.glsl"));
        Shaders.Add(Shine, Shaders.ReadText(typeof(BarnShaders).Assembly, "shine.glsl"));
        Shaders.Add(Stalks, Shaders.ReadText(typeof(BarnShaders).Assembly, "stalks.glsl"));
    }
}
