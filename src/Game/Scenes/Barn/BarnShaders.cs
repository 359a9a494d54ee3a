using Klavern.Engine;

namespace Klavern;

/// <summary>The shader of things whose light does not change.</summary>
static class BarnShaders
{
    public const string Baked = "Barn/Baked";

    public static void Register()
    {
        if (!Shaders.Exists(Baked)) Shaders.Add(Baked, Shaders.ReadText(typeof(BarnShaders).Assembly, "baked.glsl"));
    }
}
