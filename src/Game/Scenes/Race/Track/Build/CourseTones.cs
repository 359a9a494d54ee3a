namespace Klavern;

/// <summary>The racecourse's paints. Sunlight makes them look a good deal brighter.</summary>
internal static class CourseTones
{
    public static readonly Color White = new(0.86f, 0.85f, 0.82f), Cream = new(0.78f, 0.73f, 0.62f), Steel = new(0.50f, 0.52f, 0.54f), Rubber = new(0.12f, 0.12f, 0.13f);
    public static readonly Color Green = new(0.10f, 0.29f, 0.21f), DarkGreen = new(0.09f, 0.17f, 0.14f), Red = new(0.62f, 0.13f, 0.12f), Gold = new(0.80f, 0.58f, 0.18f);
    public static readonly Color Brick = new(0.46f, 0.26f, 0.20f), Slate = new(0.24f, 0.27f, 0.30f), Gravel = new(0.50f, 0.46f, 0.39f), Glass = new(0.20f, 0.29f, 0.34f);
    public static readonly Color Shoots = new(0.24f, 0.35f, 0.15f);

    public static readonly Color[] Blossoms = [new(0.72f, 0.14f, 0.16f), new(0.85f, 0.66f, 0.16f), new(0.86f, 0.83f, 0.80f), new(0.76f, 0.33f, 0.48f)];
    public static readonly Color[] Flags = [Red, Gold, new(0.16f, 0.30f, 0.60f), new(0.12f, 0.42f, 0.28f)];

    public static Color Times(this Color color, float light) => new(color.R * light, color.G * light, color.B * light, color.A);
}
