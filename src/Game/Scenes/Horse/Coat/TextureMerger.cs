using Klavern.Engine;

namespace Klavern;

/// <summary>One coat being painted: a tinted base, then masks that lay their colour over it.</summary>
public sealed class TextureMerger
{
    /// <summary>Masks below this grey change nothing.</summary>
    private const float Threshold = 0.0001f;

    private readonly List<Texture> _textureSources = [];
    private readonly List<Color> _colorSources = [];
    private readonly int texWidth;
    private readonly int texHeight;

    public TextureMerger(Texture baseTex, Color baseColor)
    {
        AddTextureLayer(baseTex, baseColor);
        texWidth = baseTex.Width;
        texHeight = baseTex.Height;
    }

    public Color BaseColor => _colorSources[0];

    /// <param name="name">What messages call the layer.</param>
    public void AddTextureLayer(Texture? newTex, Color texColor, string name = "")
    {
        if (newTex is null)
        {
            Logger.Error("Null texture or color passed to TextureMerger!  Failed to add to compiled texture.");
            return;
        }
        if (_textureSources.Count > 0 && newTex.Width != texWidth)
            Logger.Warning($"Texture {name}does not match the width of the baseTexture!  Unexpected results may occur.");
        if (_textureSources.Count > 0 && newTex.Height != texHeight)
            Logger.Warning($"Texture {name}does not match the height of the baseTexture!  Unexpected results may occur.");
        _textureSources.Add(newTex);
        _colorSources.Add(texColor);
    }

    /// <summary>All layers in one opaque picture of the base's size. The layers are let go.</summary>
    public Color32[] MergeTextures()
    {
        Color32[][] layers = [.. _textureSources.Select(texture => texture.GetPixels())];
        Color[] colors = [.. _colorSources];
        var merged = new Color32[texWidth * texHeight];
        Parallel.For(0, texHeight, row =>
        {
            for (int i = row * texWidth; i < (row + 1) * texWidth; i++) merged[i] = Merge(layers, colors, i);
        });
        _textureSources.Clear();
        return merged;
    }

    private static Color32 Merge(Color32[][] layers, Color[] colors, int pixel)
    {
        Color ground = layers[0][pixel];
        float brightness = 1 + colors[0].A, groundGray = Gray(ground);
        var result = new Color(ground.R * colors[0].R * brightness, ground.G * colors[0].G * brightness, ground.B * colors[0].B * brightness);
        for (int k = 1; k < layers.Length; k++)
        {
            if (pixel >= layers[k].Length) continue;
            float share = Gray(layers[k][pixel]);
            if (share <= Threshold) continue;
            var tint = new Color(colors[k].R * groundGray, colors[k].G * groundGray, colors[k].B * groundGray);
            result = Color.Lerp(result, tint, share);
        }
        return result.WithAlpha(1);
    }

    private static float Gray(Color color) => 0.299f * color.R + 0.587f * color.G + 0.114f * color.B;
}
