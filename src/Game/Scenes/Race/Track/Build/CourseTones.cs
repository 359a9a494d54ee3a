namespace Klavern;

/// <summary>The racecourse's paints. Sunlight makes them look a good deal brighter.</summary>
internal static class CourseTones
{
    public static readonly Color White = new(0.80f, 0.79f, 0.77f), Cream = new(0.64f, 0.59f, 0.50f);
    public static readonly Color Steel = new(0.50f, 0.52f, 0.54f), Rubber = new(0.12f, 0.12f, 0.13f);
    public static readonly Color Green = new(0.12f, 0.26f, 0.20f), DarkGreen = new(0.09f, 0.17f, 0.14f);
    public static readonly Color Red = new(0.52f, 0.14f, 0.13f), Gold = new(0.66f, 0.49f, 0.20f);
    public static readonly Color Brick = new(0.37f, 0.23f, 0.19f), Slate = new(0.24f, 0.27f, 0.30f);
    public static readonly Color Gravel = new(0.43f, 0.40f, 0.35f), Glass = new(0.20f, 0.29f, 0.34f);
    public static readonly Color Shoots = new(0.25f, 0.33f, 0.18f);

    public static readonly Color[] Blossoms = [new(0.72f, 0.14f, 0.16f), new(0.85f, 0.66f, 0.16f), new(0.86f, 0.83f, 0.80f), new(0.76f, 0.33f, 0.48f)];
    public static readonly Color[] Flags = [Red, Gold, new(0.16f, 0.30f, 0.60f), new(0.12f, 0.42f, 0.28f)];

    public static Color Times(this Color color, float light) => new(color.R * light, color.G * light, color.B * light, color.A);
}
