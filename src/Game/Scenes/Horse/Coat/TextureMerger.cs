/*
 * Builds a coat's picture from a base texture and any number of masks. The constructor stores the
 * base as layer 0, AddTextureLayer appends masks, and MergeTextures reads them all and blends the
 * rows in parallel. Textures and colours sit in two lists that share an index, and a later mask
 * covers earlier ones. A merger serves for one merge, since its textures are dropped at the end.
 */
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
        // The base goes in before the size is known; the size checks skip the first layer for that
        // reason.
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
        // A wrong size only warns and the layer still goes in. Pixels are found by their running
        // number in the base's width, so a mask of another width comes out skewed.
        if (_textureSources.Count > 0 && newTex.Width != texWidth)
            Logger.Warning($"Texture {name}does not match the width of the baseTexture!  Unexpected results may occur.");
        if (_textureSources.Count > 0 && newTex.Height != texHeight)
            Logger.Warning($"Texture {name}does not match the height of the baseTexture!  Unexpected results may occur.");
        _textureSources.Add(newTex);
        _colorSources.Add(texColor);
    }

    /// <summary>Merges all layers into one opaque picture of the base's size. The layers are let go.</summary>
    public Scratch<Color32> MergeTextures()
    {
        var merged = new Scratch<Color32>(texWidth * texHeight);
        Layer[] layers = [.. _textureSources.Select(texture => new Layer(texture))];
        Vector4[] colors = [.. _colorSources.Select(color => new Vector4(color.R, color.G, color.B, 0))];
        // Only the base colour is raised by its alpha. With alpha 1 it doubles, so a base grey of
        // 0.5 gives the colour itself: red 0.4 becomes 0.8, and 0.8 * 0.5 is 0.4 again.
        colors[0] *= 1 + BaseColor.A;
        // Each row writes only its own slice and just reads the layers, so the rows need no lock.
        // The layers may be disposed only once all rows are done.
        Parallel.For(0, texHeight, row => MergeRow(layers, colors, row * texWidth, merged.GetSpan().Slice(row * texWidth, texWidth)));
        foreach (var layer in layers) layer.Dispose();
        _textureSources.Clear();
        return merged;
    }

    /// <summary>
    /// Blends one row. The grey of the base is kept apart from the blended colour, so hair and
    /// muscles still show through a mask: red 0.4 under a white mask of share 0.5 on ground 0.8
    /// becomes 0.4 + (0.8 - 0.4) * 0.5 = 0.6.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void MergeRow(Layer[] layers, Vector4[] colors, int start, Span<Color32> merged)
    {
        // The three buffers take 24 bytes of stack per pixel of width, about 48 KB for a width of
        // 2048.
        Span<Vector4> row = stackalloc Vector4[merged.Length];
        Span<float> ground = stackalloc float[merged.Length], shares = stackalloc float[merged.Length];
        layers[0].ReadGrays(start, ground);
        for (int x = 0; x < row.Length; x++) row[x] = layers[0].ColorAt(start + x, ground[x]) * colors[0];
        for (int k = 1; k < layers.Length; k++)
        {
            layers[k].ReadGrays(start, shares);
            for (int x = 0; x < row.Length; x++)
                if (shares[x] > Threshold) row[x] += (colors[k] * ground[x] - row[x]) * shares[x];
        }
        for (int x = 0; x < row.Length; x++) merged[x] = ToOpaque(row[x]);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector4 ToVector(Color32 color)
    {
        // Widens the four bytes to four integers at once, which relies on Color32 being exactly
        // four bytes long.
        var bytes = Vector128.CreateScalar(Unsafe.BitCast<Color32, uint>(color)).AsByte();
        return Vector128.ConvertToSingle(Vector128.WidenLower(Vector128.WidenLower(bytes)).AsInt32()).AsVector4() / 255;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Color32 ToOpaque(Vector4 color)
    {
        // Clamping must come before the cast to byte, which would wrap: 1.2 * 255 is 306 and would
        // turn into 50.
        var parts = Vector128.ConvertToInt32Native(Vector4.Round(Vector4.ClampNative(color, Vector4.Zero, Vector4.One) * 255).AsVector128());
        return new Color32((byte)parts[0], (byte)parts[1], (byte)parts[2]);
    }

    /// <summary>The pixels of a texture, black beyond its end. Those of the game's own masks take a byte each.</summary>
    private sealed class Layer : IDisposable
    {
        private static readonly Vector4 GrayWeights = new(0.299f, 0.587f, 0.114f, 0);

        private readonly Scratch<byte>? _greys;
        /// <summary>
        /// Stays empty for a mask, which fills _greys instead; the readers below tell the two kinds
        /// apart by length.
        /// </summary>
        private readonly Color32[] _pixels = [];

        public Layer(Texture texture)
        {
            if (texture is MaskTexture mask) _greys = mask.ReadGreys();
            else _pixels = texture.GetPixels();
        }

        /// <summary>
        /// A mask has no pixels here, so its grey serves for all parts of the colour.
        /// </summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Vector4 ColorAt(int pixel, float grey) => pixel < _pixels.Length ? ToVector(_pixels[pixel]) : new Vector4(grey);

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public void ReadGrays(int start, Span<float> grays)
        {
            var greys = _greys == null ? [] : _greys.GetSpan();
            for (int x = 0; x < grays.Length; x++)
            {
                int pixel = start + x;
                // Beyond the end the share is 0, so a mask that is too short leaves the rest of
                // the coat as it was.
                grays[x] = pixel < greys.Length ? greys[pixel] * (1 / 255f) : pixel < _pixels.Length ? Vector4.Dot(ToVector(_pixels[pixel]), GrayWeights) : 0;
            }
        }

        public void Dispose() => _greys?.Dispose();
    }
}
