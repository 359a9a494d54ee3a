using Raylib_cs;

namespace Klavern.Engine;

/// <summary>
/// A compressed texture: a large opaque picture that takes a quarter of the usual graphics memory and keeps no pixels of its own. It shows one colour
/// until <see cref="Fill"/> brings the picture. Shaders read it through "unpackColor".
/// </summary>
public sealed class PackedTexture(int width, int height, Color32 firstColor) : Texture(width, height)
{
    private Packed? _waiting;
    private uint _id;
    private int _loadedBytes;

    /// <summary>Mipmap levels left out to save memory: pictures that arrive from now on are halved that many times.</summary>
    public static int SkippedLevels { get; set; }

    /// <summary>When it was last drawn, in game time: one that nobody looks at can be freed.</summary>
    public double LastShown { get; private set; } = Clock.UnscaledTime;

    /// <summary>A compressed picture with its mipmaps, the largest first.</summary>
    private sealed record Packed(Scratch<byte> Blocks, int Width, int Height);

    /// <summary>May be called on any thread; the next drawing already shows the picture.</summary>
    /// <param name="blocks">From <see cref="BlockPacker.Pack"/>. They are disposed once the card has them.</param>
    public void Fill(Scratch<byte> blocks)
    {
        if (blocks.Memory.Length != BlockPacker.StartOf(Mipmaps.LevelsOf(Width, Height), Width, Height))
            throw new ArgumentException($"{blocks.Memory.Length} bytes are no picture of {Width} x {Height}.", nameof(blocks));
        Interlocked.Exchange(ref _waiting, new Packed(blocks, Width, Height))?.Blocks.Dispose();
        MainThread.Post(() =>
        {
            Version++;
            Canvas.Invalidate();
        });
    }

    public override Color32[] GetPixels() => throw new NotSupportedException("A packed texture keeps no pixels.");

    public override uint Id
    {
        get
        {
            LastShown = Clock.UnscaledTime;
            var arrived = Interlocked.Exchange(ref _waiting, null);
            if (_id == 0 || arrived != null) Upload(arrived ?? new Packed(BlockPacker.Pack(new[] { firstColor }, 1, 1), 1, 1));
            return _id;
        }
    }

    internal override long Bytes => (_id == 0 ? 0 : _loadedBytes) + (_waiting?.Blocks.Memory.Length ?? 0);

    private unsafe void Upload(Packed picture)
    {
        FreeCard();
        int levels = Mipmaps.LevelsOf(picture.Width, picture.Height);
        int roughLevel = TextureStreaming.FirstLevel(picture.Width, () => Sharpen(picture));
        int skippedLevels = Math.Min(Math.Max(SkippedLevels, roughLevel), levels - 1);
        int skippedBytes = BlockPacker.StartOf(skippedLevels, picture.Width, picture.Height);
        var (width, height) = Mipmaps.SidesOf(skippedLevels, picture.Width, picture.Height);
        Rlgl.ActiveTextureSlot(UploadSlot);
        fixed (byte* data = picture.Blocks.Memory.Span[skippedBytes..])
            _id = Rlgl.LoadTexture(data, width, height, PixelFormat.CompressedDxt5Rgba, levels - skippedLevels);
        _loadedBytes = picture.Blocks.Memory.Length - skippedBytes;
        if (roughLevel == 0) picture.Blocks.Dispose();
        Census.Textures++;
        SetSampling(_id, Rlgl.TEXTURE_FILTER_LINEAR, Rlgl.TEXTURE_FILTER_MIP_LINEAR, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.ActiveTextureSlot(0);
    }

    private void Sharpen(Packed picture)
    {
        if (_id != 0) Upload(picture);
        else picture.Blocks.Dispose();
    }

    protected override void Free()
    {
        FreeCard();
        Interlocked.Exchange(ref _waiting, null)?.Blocks.Dispose();
    }

    private void FreeCard()
    {
        // Only scenes show packed textures, so no interface drawing can still wait for this one.
        if (_id == 0) return;
        Rlgl.UnloadTexture(_id);
        Census.Textures--;
        _id = 0;
    }
}
