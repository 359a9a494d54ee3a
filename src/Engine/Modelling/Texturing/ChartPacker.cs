/*
 * Searches by bisection for a scale at which every shape finds room, starting each attempt with a
 * new, empty grid. An attempt places the shapes from large to small: each is turned into four
 * Stamps, one per quarter turn, FindRoom looks for the first free spot of each, and Take marks the
 * cells of the best one. Lengths outside the grid count in texture widths, inside it in cells,
 * with Width as the factor on both axes.
 */
using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>Packs UV charts closely into the lower half of a texture, on a coarse grid of cells kept as bits.</summary>
internal sealed class ChartPacker
{
    /// <summary>
    /// Must stay a multiple of 64, so that a row fills whole words. At 256 by 128 cells the grid
    /// spans a full texture width and half of that downwards.
    /// </summary>
    private const int Width = 256;
    private const int Height = 128;
    private const int Words = Width / 64;

    /// <summary>A place so far down that any real one is better.</summary>
    private const int NoRoom = int.MaxValue / 2000;

    /// <summary>
    /// Row after row, Words to each; cell x is bit x % 64 of word x / 64.
    /// </summary>
    private readonly ulong[] _taken = new ulong[Height * Words];

    /// <summary>The largest common scale at which all shapes fit, with each shape's place and quarter turns.</summary>
    public static (float Scale, Vector2[] At, int[] Turns) Pack(List<FlatTriangle>[] shapes, float padding)
    {
        // Large shapes go first, while there is still open space; small ones then fill the holes.
        // Every shape needs at least one triangle, since Aggregate throws on an empty sequence.
        int[] order = [.. Enumerable.Range(0, shapes.Length).OrderByDescending(i => BoxArea(shapes[i]))];
        float low = 0.02f, high = 1.2f;
        (Vector2[], int[])? best = null;
        // Twelve halvings narrow the range from 1.18 to about 0.0003; more follow only while
        // nothing has fitted. Since best and low change together, low is the very scale of the
        // placement returned.
        for (int i = 0; i < 12 || best is null; i++)
        {
            float scale = (low + high) / 2;
            if (new ChartPacker().TryPlace(shapes, order, scale, padding) is { } fits)
                (best, low) = (fits, scale);
            else
                high = scale;
        }
        return (low, best.Value.Item1, best.Value.Item2);
    }

    private static float BoxArea(List<FlatTriangle> shape)
    {
        Vector2 size = shape.Select(triangle => triangle.High).Aggregate(Vector2.Max) - shape.Select(triangle => triangle.Low).Aggregate(Vector2.Min);
        return size.X * size.Y;
    }

    private (Vector2[], int[])? TryPlace(List<FlatTriangle>[] shapes, int[] order, float scale, float padding)
    {
        var at = new Vector2[shapes.Length];
        var turns = new int[shapes.Length];
        foreach (int i in order)
        {
            var stamps = new Stamp[4];
            var found = new (int X, int Y)[4];
            // The four turns may run side by side because they only read _taken and write to their
            // own slots; Take runs after all have finished.
            Parallel.For(0, 4, turn =>
            {
                stamps[turn] = new Stamp(shapes[i], scale, padding, turn);
                found[turn] = FindRoom(stamps[turn]);
            });
            // The turn whose lower edge ends highest up wins, and x, being below 1000, only breaks
            // ties. NoRoom outweighs any real spot, so it is chosen only if no turn fits.
            int best = Enumerable.Range(0, 4).MinBy(turn => (found[turn].Y + stamps[turn].Rows) * 1000 + found[turn].X);
            if (found[best].Y == NoRoom)
                return null;
            Take(stamps[best], found[best]);
            // Gives the place of the shape's origin, not of its box: a point lands at its turned
            // position times the scale, plus this.
            at[i] = new Vector2(found[best].X, found[best].Y) / Width + stamps[best].Shift;
            turns[i] = best;
        }
        return (at, turns);
    }

    /// <summary>
    /// Scans by rows, then columns. A stamp larger than the grid never enters the inner loop and so
    /// yields NoRoom.
    /// </summary>
    private (int X, int Y) FindRoom(Stamp stamp)
    {
        for (int y = 0; y + stamp.Rows <= Height; y++)
        {
            for (int x = 0; x + stamp.Columns <= Width; x++)
            {
                if (IsFree(stamp, x, y))
                    return (x, y);
            }
        }
        return (0, NoRoom);
    }

    private bool IsFree(Stamp stamp, int x, int y)
    {
        int word = x / 64, shift = x % 64;
        for (int row = 0; row < stamp.Rows; row++)
        {
            int line = (y + row) * Words + word;
            // Words past the right edge can be left out, because callers keep x + Columns within
            // Width and so no set bit is shifted beyond it.
            for (int i = 0; i < Words - word; i++)
            {
                if ((_taken[line + i] & stamp.Bits(row, i, shift)) != 0)
                    return false;
            }
        }
        return true;
    }

    private void Take(Stamp stamp, (int X, int Y) at)
    {
        int word = at.X / 64, shift = at.X % 64;
        for (int row = 0; row < stamp.Rows; row++)
        {
            for (int i = 0; i < Words - word; i++)
                _taken[(at.Y + row) * Words + word + i] |= stamp.Bits(row, i, shift);
        }
    }

    /// <summary>The cells one shape needs, in one of its four orientations.</summary>
    private sealed class Stamp
    {
        private readonly ulong[] _bits;

        public Stamp(List<FlatTriangle> shape, float scale, float padding, int turn)
        {
            FlatTriangle[] turned = [.. shape.Select(triangle => new FlatTriangle(Turn(triangle.A, turn), Turn(triangle.B, turn), Turn(triangle.C, turn)))];
            Vector2 low = turned.Select(triangle => triangle.Low).Aggregate(Vector2.Min);
            Vector2 high = turned.Select(triangle => triangle.High).Aggregate(Vector2.Max);
            // Moves the low corner of the turned shape to one padding from the stamp's corner; the
            // size below adds the same margin on the far side.
            Shift = -low * scale + new Vector2(padding);
            Vector2 size = ((high - low) * scale + new Vector2(2 * padding)) * Width;
            Columns = (int)MathF.Ceiling(size.X);
            Rows = (int)MathF.Ceiling(size.Y);
            _bits = new ulong[Rows * Words];
            // Such a stamp can never be placed, and columns beyond Width would spill into the bits
            // of the next row.
            if (Columns > Width || Rows > Height)
                return;
            foreach (FlatTriangle triangle in turned)
                Mark(new FlatTriangle(Cell(triangle.A, scale), Cell(triangle.B, scale), Cell(triangle.C, scale)), padding * Width);
        }

        public int Columns { get; }
        public int Rows { get; }

        /// <summary>From the stamp's corner to the shape's own origin, in texture widths.</summary>
        public Vector2 Shift { get; }

        public ulong Bits(int row, int word, int shift)
        {
            // Bits pushed out of the previous word come in at the bottom of this one: with shift
            // 6, bit 60 of word 0 becomes bit 2 of word 1. Shift 0 needs its own case, as C#
            // treats a shift by 64 as a shift by 0 and would mix in the whole previous word.
            ulong here = _bits[row * Words + word] << shift;
            return shift > 0 && word > 0 ? here | _bits[row * Words + word - 1] >> (64 - shift) : here;
        }

        /// <summary>
        /// Each step is a quarter turn about the origin, (2, 1) becoming (-1, 2).
        /// </summary>
        private static Vector2 Turn(Vector2 point, int turns)
        {
            for (int i = 0; i < turns; i++)
                point = new Vector2(-point.Y, point.X);
            return point;
        }

        private Vector2 Cell(Vector2 point, float scale) => (point * scale + Shift) * Width;

        private void Mark(FlatTriangle triangle, float padding)
        {
            if (triangle.IsEmpty)
                return;
            // Distances are measured from cell centres, and 0.71 is just over half a cell's
            // diagonal, so a cell is taken even if only its corner comes within the padding.
            float reach = padding + 0.71f;
            for (int y = Math.Max(0, (int)(triangle.Low.Y - reach)); y < Math.Min(Rows, triangle.High.Y + reach); y++)
            {
                for (int x = Math.Max(0, (int)(triangle.Low.X - reach)); x < Math.Min(Columns, triangle.High.X + reach); x++)
                {
                    if (triangle.Distance(new Vector2(x + 0.5f, y + 0.5f)) <= reach)
                        _bits[y * Words + x / 64] |= 1ul << (x % 64);
                }
            }
        }
    }
}
