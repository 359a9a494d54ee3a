using Raylib_cs;
using SkiaSharp;

namespace Klavern.Engine;

public enum TextureFilter
{
    Nearest,
    Bilinear,
    Trilinear,

    /// <summary>Trilinear on a graphics card. Where the processor draws, it reads only the nearest of the smaller versions, in half the time.</summary>
    Mipmapped,
}

/// <summary>
/// A texture: pixels on the graphics card. Whoever makes a texture owns it and frees it with <see cref="Dispose"/>, on the main thread. Pixels are
/// read and written as one flat array, top row first, not premultiplied.
/// </summary>
public class Texture : IDisposable
{
    /// <summary>Width and height of the placeholder for data that is no picture.</summary>
    public const int PlaceholderSide = 8;

    /// <summary>The texture slot for uploads: pixels can arrive while a scene is being drawn, and must not push out a texture that is bound for it.</summary>
    private protected const int UploadSlot = 7;

    /// <summary>Anisotropic filtering: how much finer floors and lawns are drawn that are seen from the side.</summary>
    private const int SharpestView = 8;

    private readonly Action<Memory<Color32>>? _paint;
    private Task<Scratch<Color32>>? _paintingAhead;
    private Color32[]? _pixels;
    private uint _id;
    private bool _pixelsChanged, _isRough;
    private TextureFilter _filter = TextureFilter.Bilinear;
    private bool _repeats;

    public Texture(int width, int height)
    {
        (Width, Height) = (Math.Max(1, width), Math.Max(1, height));
        Census.Follow(this);
    }

    public Texture(int width, int height, Color32[] pixels) : this(width, height) => SetPixels(pixels);

    /// <summary>
    /// Painted when it is first drawn, so that what never shows costs nothing. It keeps no pixels: whoever reads them has
    /// them painted again.
    /// </summary>
    public Texture(int width, int height, Action<Memory<Color32>> paint) : this(width, height) => _paint = paint;

    public int Width { get; }
    public int Height { get; }
    public bool IsAlive { get; private set; } = true;

    public TextureFilter Filter
    {
        get => _filter;
        set { _filter = value; _pixelsChanged = true; }
    }

    /// <summary>Beyond its edges the texture goes on from the other side; otherwise the edge's colour does.</summary>
    public bool Repeats
    {
        get => _repeats;
        set { _repeats = value; _pixelsChanged = true; }
    }

    /// <summary>Counts the changes of its pixels.</summary>
    internal int Version { get; private protected set; }

    /// <summary>
    /// Decodes PNG, JPEG and the like. Data that is no picture, or a larger one than allowed, gives 8 x 8 pixels: callers
    /// test for that width. The texture keeps the data, not the pixels, which are many times as large.
    /// </summary>
    public static Texture Decode(ReadOnlySpan<byte> data, int longestSide = int.MaxValue)
    {
        using var copy = SKData.CreateCopy(data);
        using var codec = SKCodec.Create(copy);
        if (codec == null || Math.Max(codec.Info.Width, codec.Info.Height) > longestSide) return Placeholder();

        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var pixels = new Color32[info.Width * info.Height];
        if (Fill(codec, info, pixels) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput)) return Placeholder();

        // The first drawing mostly comes before the next full collection, and then need not decode again.
        var decoded = new WeakReference<Color32[]>(pixels);
        byte[] kept = data.ToArray();
        return new Texture(info.Width, info.Height, into =>
        {
            if (decoded.TryGetTarget(out var known)) known.CopyTo(into);
            else DecodeAgain(kept, info, into.Span);
        });
    }

    private static void DecodeAgain(byte[] data, SKImageInfo info, Span<Color32> pixels)
    {
        using var copy = SKData.CreateCopy(data);
        using var codec = SKCodec.Create(copy);
        Fill(codec, info, pixels);
    }

    /// <summary>A picture file of the game's own. It is decoded when it is first drawn or painted ahead, and keeps no pixels.</summary>
    public static Texture Open(string file)
    {
        using var header = SKCodec.Create(file) ?? throw new InvalidDataException($"{file} is no picture.");
        var info = new SKImageInfo(header.Info.Width, header.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        return new Texture(info.Width, info.Height, into =>
        {
            using var codec = SKCodec.Create(file);
            Fill(codec, info, into.Span);
        });
    }

    private static Texture Placeholder() => new(PlaceholderSide, PlaceholderSide, new Color32[PlaceholderSide * PlaceholderSide]);

    private static unsafe SKCodecResult Fill(SKCodec codec, SKImageInfo info, Span<Color32> pixels)
    {
        fixed (Color32* target = pixels) return codec.GetPixels(info, (nint)target);
    }

    public unsafe byte[] EncodePng()
    {
        var info = new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        fixed (Color32* source = GetPixels())
        {
            using var image = SKImage.FromPixelCopy(info, (nint)source);
            using var data = image.Encode(SKEncodedImageFormat.Png, 100);
            return data.ToArray();
        }
    }

    /// <summary>The pixels themselves, not a copy: write them back with <see cref="SetPixels"/> to show a change.</summary>
    public virtual Color32[] GetPixels()
    {
        if (_pixels != null || _paint == null) return _pixels ??= new Color32[Width * Height];
        var painted = new Color32[Width * Height];
        _paint(painted);
        return painted;
    }

    /// <summary>A worker paints it now, so that its first drawing need not. Done at once when there is nothing to paint.</summary>
    public Task PaintAhead()
    {
        if (_paint == null && !HasMipmaps || _id != 0) return Task.CompletedTask;
        return Lockstep.Await(_paintingAhead ??= Task.Run(PrepareLevels));
    }

    /// <summary>Gives its graphics memory back until it is drawn again.</summary>
    public void Unload()
    {
        Free();
        ForgetPaintingAhead();
    }

    private void ForgetPaintingAhead()
    {
        _paintingAhead?.ContinueWith(static painting => painting.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        _paintingAhead = null;
    }

    public void SetPixels(Color32[] pixels)
    {
        if (pixels.Length != Width * Height)
            throw new ArgumentException($"{pixels.Length} pixels do not fill {Width} x {Height}.", nameof(pixels));
        _pixels = pixels;
        ForgetPaintingAhead();
        _pixelsChanged = true;
        Version++;
        Canvas.Invalidate();
    }

    /// <summary>The graphics library's name for it; uploads pixels that changed.</summary>
    public virtual uint Id
    {
        get
        {
            if (_pixelsChanged || _id == 0) Upload();
            return _id;
        }
    }

    /// <summary>Changes in each frame without a call of <see cref="Canvas.Invalidate"/>.</summary>
    public bool IsLive { get; protected set; }

    internal virtual bool IsPremultiplied => false;
    internal virtual bool IsUpsideDown => false;

    /// <summary>What it takes in graphics memory, or on its way there.</summary>
    internal virtual long Bytes => _id == 0 && _paintingAhead == null ? 0 : 4L * (HasMipmaps ? Mipmaps.SizeOf(Width, Height) : Width * Height);

    private bool HasMipmaps => _filter is TextureFilter.Trilinear or TextureFilter.Mipmapped;

    private void Upload()
    {
        _pixelsChanged = false;
        if (_isRough) Free();
        Rlgl.ActiveTextureSlot(UploadSlot);
        if (_id == 0) Load();
        else Update();
        ApplySampling(_id);
        Rlgl.ActiveTextureSlot(0);
    }

    private unsafe void Load()
    {
        Census.Textures++;
        if (_paint == null && !HasMipmaps)
        {
            fixed (Color32* data = GetPixels()) _id = Rlgl.LoadTexture(data, Width, Height, PixelFormat.UncompressedR8G8B8A8, 1);
            return;
        }
        bool wasCounting = OwnTime.Count(true);
        var levels = _paintingAhead?.GetAwaiter().GetResult() ?? PrepareLevels();
        OwnTime.Count(wasCounting);

        int first = HasMipmaps ? TextureStreaming.FirstLevel(Width, Sharpen) : 0;
        var (width, height) = Mipmaps.SidesOf(first, Width, Height);
        fixed (Color32* data = levels.Memory.Span[(first == 0 ? 0 : ^Mipmaps.SizeOf(width, height))..])
            _id = Rlgl.LoadTexture(data, width, height, PixelFormat.UncompressedR8G8B8A8, HasMipmaps ? Mipmaps.LevelsOf(width, height) : 1);
        _isRough = first > 0;
        _paintingAhead = _isRough ? Task.FromResult(levels) : null;
        if (!_isRough) levels.Dispose();
    }

    private void Sharpen()
    {
        if (_isRough && _id != 0) Upload();
    }

    /// <summary>The picture, and behind it its smaller versions if it has any.</summary>
    private Scratch<Color32> PrepareLevels()
    {
        var levels = new Scratch<Color32>(HasMipmaps ? Mipmaps.SizeOf(Width, Height) : Width * Height);
        if (_paint != null && _pixels == null) _paint(levels.Memory[..(Width * Height)]);
        else GetPixels().CopyTo(levels.Memory);
        if (HasMipmaps) Mipmaps.Append(levels.Memory.Span, Width, Height);
        return levels;
    }

    private unsafe void Update()
    {
        int levels = 1;
        fixed (Color32* data = GetPixels()) Rlgl.UpdateTexture(_id, 0, 0, Width, Height, PixelFormat.UncompressedR8G8B8A8, data);
        if (HasMipmaps) Rlgl.GenTextureMipmaps(_id, Width, Height, PixelFormat.UncompressedR8G8B8A8, &levels);
    }

    protected void ApplySampling(uint id)
    {
        int magnify = _filter == TextureFilter.Nearest ? Rlgl.TEXTURE_FILTER_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR;
        bool blendsLevels = _filter == TextureFilter.Trilinear || GraphicsSpeed.IsKnownFast;
        int minify = !HasMipmaps ? magnify : blendsLevels ? Rlgl.TEXTURE_FILTER_MIP_LINEAR : Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST;
        SetSampling(id, magnify, minify, _repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP);
        if (HasMipmaps && GraphicsSpeed.IsKnownFast) Rlgl.TextureParameters(id, Rlgl.TEXTURE_FILTER_ANISOTROPIC, SharpestView);
    }

    /// <summary>How the card reads between the pixels of a texture, from near and from afar, and beyond its edges.</summary>
    internal static void SetSampling(uint id, int magnify, int minify, int wrap)
    {
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, magnify);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, minify);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, wrap);
    }

    public void Dispose()
    {
        if (!IsAlive) return;
        Discard();
        Canvas.Invalidate();
        GC.SuppressFinalize(this);
    }

    /// <summary>Frees a texture without having the canvas drawn again: for those that the interface did not show.</summary>
    internal void Discard()
    {
        if (!IsAlive) return;
        IsAlive = false;
        Unload();
        _pixels = null;
    }

    protected virtual void Free()
    {
        if (_id == 0) return;
        Rlgl.DrawRenderBatchActive();
        Rlgl.UnloadTexture(_id);
        Census.Textures--;
        _id = 0;
    }
}
