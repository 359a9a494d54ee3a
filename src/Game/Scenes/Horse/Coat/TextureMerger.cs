using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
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
        Vector4[] colors = [.. _colorSources.Select(color => new Vector4(color.R, color.G, color.B, 0))];
        colors[0] *= 1 + BaseColor.A;
        var merged = GC.AllocateUninitializedArray<Color32>(texWidth * texHeight);
        Parallel.For(0, texHeight, row => MergeRow(layers, colors, merged, row * texWidth, (row + 1) * texWidth));
        _textureSources.Clear();
        return merged;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void MergeRow(Color32[][] layers, Vector4[] colors, Color32[] merged, int from, int to)
    {
        var grayWeights = new Vector4(0.299f, 0.587f, 0.114f, 0);
        for (int pixel = from; pixel < to; pixel++)
        {
            var ground = ToVector(layers[0][pixel]);
            var result = ground * colors[0];
            float groundGray = Vector4.Dot(ground, grayWeights);
            for (int k = 1; k < layers.Length; k++)
            {
                if (pixel >= layers[k].Length) continue;
                float share = Vector4.Dot(ToVector(layers[k][pixel]), grayWeights);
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
}
