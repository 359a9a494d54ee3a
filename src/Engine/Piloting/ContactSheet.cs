/*
 * Add shrinks each picture into the next free cell of one pixel buffer, which the first picture
 * sizes for the whole count, and EncodePng turns that buffer into a file.
 */
namespace Klavern.Engine;

/// <summary>Pictures of one size, made smaller and laid in rows: a motion at a glance.</summary>
internal sealed class ContactSheet(int count)
{
    private const int WidestSheet = 2000, Gap = 4;

    private Color32[] _pixels = [];
    private int _shrink, _columns, _width, _added;

    public void Add(Texture picture)
    {
        if (_added == 0) _shrink = picture.Width > picture.Height ? 3 : 2;
        int width = picture.Width / _shrink, height = picture.Height / _shrink;
        if (_added == 0)
        {
            // Ten pictures of 1920x1080 shrink to 640x360: 2000 / 644 gives 3 columns, and
            // rounding up gives 4 rows.
            _columns = Math.Clamp(WidestSheet / (width + Gap), 1, count);
            _width = _columns * (width + Gap);
            _pixels = new Color32[_width * ((count + _columns - 1) / _columns) * (height + Gap)];
            Array.Fill(_pixels, new Color32(0, 0, 0));
        }
        var source = picture.GetPixels();
        int corner = _added / _columns * (height + Gap) * _width + _added % _columns * (width + Gap);
        // Multiplying the sum by the shrink factor scales row and column alike, so the span starts
        // at the block's first pixel.
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                _pixels[corner + y * _width + x] = Mean(source.AsSpan((y * picture.Width + x) * _shrink), picture.Width);
        _added++;
    }

    public byte[] EncodePng()
    {
        // Needs at least one added picture, since the width is zero until then.
        using var sheet = new Texture(_width, _pixels.Length / _width, _pixels);
        return sheet.EncodePng();
    }

    private Color32 Mean(ReadOnlySpan<Color32> pixels, int rowLength)
    {
        int r = 0, g = 0, b = 0, area = _shrink * _shrink;
        for (int y = 0; y < _shrink; y++)
            foreach (var pixel in pixels.Slice(y * rowLength, _shrink)) (r, g, b) = (r + pixel.R, g + pixel.G, b + pixel.B);
        return new Color32((byte)(r / area), (byte)(g / area), (byte)(b / area));
    }
}
