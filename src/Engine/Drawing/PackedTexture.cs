using Raylib_cs;

namespace Klavern.Engine;

/// <summary>
/// A large opaque picture that takes a quarter of the usual graphics memory and keeps no pixels of its own.
/// It shows one colour until <see cref="Fill"/> brings the picture. Shaders read it through "unpackColor".
/// </summary>
public sealed class PackedTexture(int width, int height, Color32 firstColor) : Texture(width, height)
{
    private const int BlockSide = 4, BlockBytes = 16;

    private Packed? _waiting;
    private uint _id;

    /// <summary>Saves memory: pictures that arrive from now on are halved that many times.</summary>
    public static int SkippedLevels { get; set; }

    /// <summary>When it was last drawn, in game time: one that nobody looks at can be freed.</summary>
    public double LastShown { get; private set; } = Clock.UnscaledTime;

    private sealed record Packed(byte[] Blocks, int Levels);

    /// <summary>May be called on any thread; the next drawing already shows the picture.</summary>
    public void Fill(Color32[] pixels)
    {
        var (blocks, levels) = BlockPacker.Pack(pixels, Width, Height);
        Volatile.Write(ref _waiting, new Packed(blocks, levels));
        MainThread.Post(() =>
        {
            Version++;
            Canvas.Invalidate();
        });
    }

    public override Color32[] GetPixels() => throw new NotSupportedException("A packed texture keeps no pixels.");

    public override unsafe uint Id
    {
        get
        {
            LastShown = Clock.UnscaledTime;
            var packed = Interlocked.Exchange(ref _waiting, null);
            if (_id != 0 && packed == null) return _id;
            Free();
            Rlgl.ActiveTextureSlot(UploadSlot);
            if (packed == null)
            {
                byte[] color = BlockPacker.Pack([firstColor], 1, 1).Blocks;
                fixed (byte* data = color) _id = Rlgl.LoadTexture(data, 1, 1, PixelFormat.CompressedDxt5Rgba, 1);
                Rlgl.ActiveTextureSlot(0);
                return _id;
            }
            var (width, height, skipped) = (Width, Height, 0);
            for (int i = 0; i < Math.Min(SkippedLevels, packed.Levels - 1); i++)
            {
                skipped += (width + BlockSide - 1) / BlockSide * ((height + BlockSide - 1) / BlockSide) * BlockBytes;
                (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            }
            int levels = packed.Levels - Math.Min(SkippedLevels, packed.Levels - 1);
            fixed (byte* data = packed.Blocks) _id = Rlgl.LoadTexture(data + skipped, width, height, PixelFormat.CompressedDxt5Rgba, levels);
            Rlgl.TextureParameters(_id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(_id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
            Rlgl.TextureParameters(_id, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.TextureParameters(_id, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.ActiveTextureSlot(0);
            return _id;
        }
    }

    protected override void Free()
    {
        // Only scenes show packed textures, so no interface drawing can still wait for this one.
        if (_id == 0) return;
        Rlgl.UnloadTexture(_id);
        _id = 0;
    }
}
