using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Composites one coat's texture: a tinted base, then masks that lay their colour over it.</summary>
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

    /// <summary>Merges all layers into one opaque picture of the base's size. The layers are let go.</summary>
    /// <param name="merged">An array of that size to use again.</param>
    public Color32[] MergeTextures(Color32[]? merged = null)
    {
        Layer[] layers = [.. _textureSources.Select(texture => new Layer(texture))];
        Vector4[] colors = [.. _colorSources.Select(color => new Vector4(color.R, color.G, color.B, 0))];
        colors[0] *= 1 + BaseColor.A;
        merged ??= new Color32[texWidth * texHeight];
        Parallel.For(0, texHeight, row => MergeRow(layers, colors, merged, row * texWidth, (row + 1) * texWidth));
        foreach (var layer in layers) layer.Dispose();
        _textureSources.Clear();
        return merged;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void MergeRow(Layer[] layers, Vector4[] colors, Color32[] merged, int from, int to)
    {
        for (int pixel = from; pixel < to; pixel++)
        {
            var result = layers[0].ColorAt(pixel) * colors[0];
            float groundGray = layers[0].GrayAt(pixel);
            for (int k = 1; k < layers.Length; k++)
            {
                float share = layers[k].GrayAt(pixel);
                if (share > Threshold) result += (colors[k] * groundGray - result) * share;
            }
            merged[pixel] = ToOpaque(result);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector4 ToVector(Color32 color)
    {
        var bytes = Vector128.CreateScalar(Unsafe.BitCast<Color32, uint>(color)).AsByte();
        return Vector128.ConvertToSingle(Vector128.WidenLower(Vector128.WidenLower(bytes)).AsInt32()).AsVector4() / 255;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Color32 ToOpaque(Vector4 color)
    {
        var parts = Vector128.ConvertToInt32Native(Vector4.Round(Vector4.ClampNative(color, Vector4.Zero, Vector4.One) * 255).AsVector128());
        return new Color32((byte)parts[0], (byte)parts[1], (byte)parts[2]);
    }

    /// <summary>The pixels of a texture; those of the game's own masks take a byte each, in an array that is only lent.</summary>
    private sealed class Layer : IDisposable
    {
        private static readonly Vector4 GrayWeights = new(0.299f, 0.587f, 0.114f, 0);

        private readonly Scratch<byte>? _lent;
        private readonly byte[] _greys = [];
        private readonly Color32[] _pixels = [];

        public Layer(Texture texture)
        {
            if (texture is MaskTexture mask) _greys = (_lent = mask.ReadGreys()).Items;
            else _pixels = texture.GetPixels();
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Vector4 ColorAt(int pixel) => pixel < _pixels.Length ? ToVector(_pixels[pixel]) : new Vector4(GrayAt(pixel));

        /// <summary>Black beyond the texture's end.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public float GrayAt(int pixel) =>
            pixel < _greys.Length ? _greys[pixel] * (1 / 255f) : pixel < _pixels.Length ? Vector4.Dot(ToVector(_pixels[pixel]), GrayWeights) : 0;

        public void Dispose() => _lent?.Dispose();
    }
}
