/*
 * Turns interleaved stereo samples into a compact bit stream and back. Packing codes the left
 * channel and the difference of right minus left in alternating blocks, each with its own
 * predictor and bit width. Unpacking repeats the same predictions from values it has already
 * restored and adds the stored errors. Both directions must therefore agree on field order, block
 * length and guesses, and since nothing marks where a block begins, one wrong width garbles what
 * follows.
 */
using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// Lossless audio compression, to about half the size: each sample is guessed from the ones before, and only the error is written, with as many bits
/// as errors usually need at that place.
/// </summary>
public static class PackedSamples
{
    private const int BlockLength = 4096, LongestGuess = 3, Escape = 24;

    public static byte[] Pack(short[] samples)
    {
        var bits = new BitWriter();
        bits.Write(samples.Length, 32);
        var errors = new int[BlockLength];
        // Right minus left can reach 65535 either way, too much for a short, so both arrays hold
        // int.
        int[] left = new int[samples.Length / 2], difference = new int[samples.Length / 2];
        for (int i = 0; i < left.Length; i++) (left[i], difference[i]) = (samples[i * 2], samples[i * 2 + 1] - samples[i * 2]);
        for (int start = 0; start < left.Length; start += BlockLength)
        {
            int count = Math.Min(BlockLength, left.Length - start);
            PackBlock(left, start, errors.AsSpan(0, count), bits);
            PackBlock(difference, start, errors.AsSpan(0, count), bits);
        }
        return bits.ToArray();
    }

    /// <exception cref="InvalidDataException">The data end too early.</exception>
    public static short[] Unpack(byte[] data)
    {
        var bits = new BitReader(data);
        int length = bits.Read(32);
        // Samples come in pairs, so an odd length is refused. Each takes at least one bit, so real
        // data hold at most 8 per byte; this looser bound stops a senseless length before it
        // allocates a huge array.
        if (length < 0 || length % 2 != 0 || length / 16 > data.Length) throw new InvalidDataException("These are no packed samples.");
        var samples = new short[length];
        int[] left = new int[LongestGuess + BlockLength], difference = new int[LongestGuess + BlockLength];
        for (int start = 0; start < length / 2; start += BlockLength)
        {
            int count = Math.Min(BlockLength, length / 2 - start);
            UnpackBlock(left, start, count, bits);
            UnpackBlock(difference, start, count, bits);
            for (int i = 0; i < count; i++)
            {
                int first = left[LongestGuess + i];
                (samples[(start + i) * 2], samples[(start + i) * 2 + 1]) = ((short)first, (short)(first + difference[LongestGuess + i]));
            }
        }
        return samples;
    }

    private static void PackBlock(int[] values, int start, Span<int> errors, BitWriter bits)
    {
        int best = 0;
        long smallest = long.MaxValue;
        for (int order = 0; order <= LongestGuess; order++)
        {
            long sum = 0;
            // The order is capped by the number of values before this one, so the first three of a
            // channel never reach below index 0. UnpackBlock must cap it in the same way.
            for (int i = 0; i < errors.Length; i++) sum += Math.Abs(values[start + i] - Guess(values, start + i, Math.Min(order, start + i)));
            if (sum < smallest) (smallest, best) = (sum, order);
        }
        // Finds the smallest shift that brings the mean error to 1 or less: 4096 errors with a sum
        // of 40960 give 5120 after 3 and 2560 after 4, so it is 4. Guessing nothing keeps the mean
        // within 65535, so 16 is the most and 5 bits suffice.
        int usual = 0;
        while (smallest >> usual > errors.Length) usual++;
        bits.Write(best, 2);
        bits.Write(usual, 5);
        for (int i = 0; i < errors.Length; i++)
        {
            // Folding moves the sign to the lowest bit, so 0, -1, 1, -2 become 0, 1, 2, 3. With
            // usual at 4, an error of 20 folds to 40: high is 2, and the bits are 001, then 1000.
            int error = values[start + i] - Guess(values, start + i, Math.Min(best, start + i)), folded = (error << 1) ^ (error >> 31), high = folded >> usual;
            if (high < Escape)
            {
                bits.Write(1, high + 1);
                bits.Write(folded & ((1 << usual) - 1), usual);
            }
            else
            {
                // The short form has at most 23 zeros before its set bit, so 24 zeros announce a
                // raw value and need no set bit after them.
                bits.Write(0, Escape);
                bits.Write(folded, 32);
            }
        }
    }

    /// <param name="values">Begin with the last ones of the block before, which the guesses need.</param>
    private static void UnpackBlock(int[] values, int start, int count, BitReader bits)
    {
        // Moves the last three values of the block before to the front, where the guesses look
        // back. This relies on that block being full, which holds because only the last one can be
        // shorter.
        values.AsSpan(BlockLength).CopyTo(values);
        int order = bits.Read(2), usual = bits.Read(5);
        for (int i = 0; i < count; i++)
        {
            int high = bits.CountZeros(Escape), folded = high == Escape ? bits.Read(32) : (high << usual) | bits.Read(usual);
            // Undoes the folding: 5 gives 2 ^ -1, which is -3. The loop must run forwards, as each
            // guess reads values restored just before.
            values[LongestGuess + i] = Guess(values, LongestGuess + i, Math.Min(order, start + i)) + ((folded >> 1) ^ -(folded & 1));
        }
    }

    /// <summary>Predicts the next sample: nothing, the same again, the same slope again, or the same curve again.</summary>
    private static int Guess(int[] values, int at, int order) => order switch
    {
        0 => 0,
        1 => values[at - 1],
        2 => 2 * values[at - 1] - values[at - 2],
        _ => 3 * (values[at - 1] - values[at - 2]) + values[at - 3],
    };

    private sealed class BitWriter
    {
        private readonly MemoryStream _bytes = new();
        private ulong _waiting;
        private int _count;

        public void Write(int value, int bits)
        {
            // At most 7 unwritten bits remain between calls, so 32 more fit easily. Bits already
            // written stay above them until they are shifted out; the cast to byte ignores them.
            _waiting = (_waiting << bits) | ((ulong)(uint)value & ((1UL << bits) - 1));
            for (_count += bits; _count >= 8; _count -= 8) _bytes.WriteByte((byte)(_waiting >> (_count - 8)));
        }

        public byte[] ToArray()
        {
            // Fills the last byte with zeros, or adds nothing if it is already full.
            Write(0, (8 - _count) % 8);
            return _bytes.ToArray();
        }
    }

    private sealed class BitReader(byte[] bytes)
    {
        private ulong _waiting;
        private int _count, _at;

        public int Read(int bits)
        {
            Fill(bits);
            _count -= bits;
            return (int)((_waiting >> _count) & ((1UL << bits) - 1));
        }

        /// <summary>Counts the zero bits that come next, up to a limit; the set bit that ends them is taken too.</summary>
        public int CountZeros(int limit)
        {
            for (int zeros = 0; ;)
            {
                Fill(1);
                // The shift drops bits already read and puts the next one on top. Zeros beyond the
                // _count valid bits are not data, so the run is cut there, and also at the limit.
                int run = Math.Min(BitOperations.LeadingZeroCount(_waiting << (64 - _count)), Math.Min(_count, limit - zeros));
                (zeros, _count) = (zeros + run, _count - run);
                if (zeros == limit) return limit;
                // The run used up the loaded bits without meeting a set bit, so it goes on in the
                // next byte.
                if (_count == 0) continue;
                _count--;
                return zeros;
            }
        }

        private void Fill(int bits)
        {
            while (_count < bits)
            {
                if (_at == bytes.Length) throw new InvalidDataException("The packed samples end too early.");
                _waiting = (_waiting << 8) | bytes[_at++];
                _count += 8;
            }
        }
    }
}
