using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern.Engine;

/// <summary>
/// The sky's panorama texture, twice as wide as high: the middle column lies ahead (+Z), the top row straight up, the bottom row at the horizon.
/// </summary>
public sealed class Sky(string name, Texture panorama, Color average)
{
    private const int Around = 24, Up = 8;
    private static Mesh? _dome;

    public string Name { get; } = name;

    /// <summary>Its colour as a whole, which lights the world.</summary>
    public Color Average { get; } = average;

    public static Sky Of(string name, LazyBitmap panorama)
    {
        using var pixels = new Scratch<Color32>(panorama.Width * panorama.Height);
        panorama.Read(pixels.Memory);
        var sum = Vector3.Zero;
        foreach (var pixel in pixels.Memory.Span) sum += new Vector3(pixel.R, pixel.G, pixel.B);
        var average = sum / (255f * pixels.Memory.Length);
        var picture = new Texture(panorama.Width, panorama.Height, panorama.Read) { Filter = TextureFilter.Bilinear, Repeats = true };
        return new Sky(name, picture, new Color(average.X, average.Y, average.Z));
    }

    public Texture Panorama => Material.MainTexture!;

    internal Material Material { get; } = new("Sky") { MainTexture = panorama, IsTwoSided = true };

    /// <summary>Half a ball of radius 1 that goes a little below the horizon.</summary>
    internal static Mesh Dome => _dome ??= BuildDome();

    private static Mesh BuildDome()
    {
        var builder = new MeshBuilder();
        for (int row = 0; row <= Up; row++)
            for (int column = 0; column <= Around; column++)
            {
                float height = MathF.PI / 2 * (1 - row * 1.08f / Up), turn = MathF.Tau * (column / (float)Around - 0.5f);
                var place = new Vector3(MathF.Sin(turn) * MathF.Cos(height), MathF.Sin(height), MathF.Cos(turn) * MathF.Cos(height));
                builder.Add(place, -place, new Vector2(column / (float)Around, MathF.Min(1 - height / (MathF.PI / 2), 0.998f)));
            }
        for (int row = 0; row < Up; row++)
            for (int column = 0; column < Around; column++)
            {
                int corner = row * (Around + 1) + column;
                builder.Triangle(corner, corner + 1, corner + Around + 1);
                builder.Triangle(corner + 1, corner + Around + 2, corner + Around + 1);
            }
        return builder.Build("sky");
    }
}
