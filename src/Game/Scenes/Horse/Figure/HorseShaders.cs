using Klavern.Engine;

namespace Klavern;

/// <summary>Shaders that only horses and their riders need, by the names that materials use.</summary>
internal static class HorseShaders
{
    public const string Coat = "Horse/Coat";
    public const string Hair = "Horse/Hair";
    public const string Eye = "Horse/Eye";
    public const string Carved = "Horse/Carved";

    public const string Worn = "Horse/Worn";

    /// <summary>Cloth whose pattern is dyed in three team colours.</summary>
    public const string Silk = "Mobile/DiffuseSpecular-Swapper";

    public static void Register()
    {
        if (Shaders.Exists(Coat)) return;
        Add(Coat, "coat.glsl");
        Add(Hair, "hair.glsl");
        Add(Eye, "eye.glsl");
        Add(Carved, "carved.glsl");
        Add(Worn, "worn.glsl");
        Add(Silk, "silk.glsl");
    }

    private static void Add(string name, string file) => Shaders.Add(name, Shaders.ReadText(typeof(HorseShaders).Assembly, file));
}
