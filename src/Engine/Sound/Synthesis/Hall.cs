namespace Klavern.Engine.Synthesis;

/// <summary>A reverb: eight echoes of different lengths that feed each other, as walls do.</summary>
/// <param name="Seconds">Until a thousandth of the sound is left.</param>
/// <param name="Hertz">Above this, walls and air swallow it sooner.</param>
/// <param name="Size">1 is a concert hall; smaller rooms answer sooner.</param>
public sealed record Hall(double Seconds, double Hertz = 5000, double Size = 1)
{
    private static readonly double[] Ways = [0.0297, 0.0371, 0.0411, 0.0437, 0.0533, 0.0617, 0.0719, 0.0797];
    private static readonly double[] AllPassWays = [0.0047, 0.0036, 0.0127, 0.0093];

    /// <summary>The reverb alone, without the sound that caused it.</summary>
    internal (float[] Left, float[] Right) Answer(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        var echoes = Ways.Select(way => new Echo(way * Size, Seconds, Hertz)).ToArray();
        var allPassLeft = AllPassWays.Select(way => new AllPass(way * Size)).ToArray();
        var allPassRight = AllPassWays.Select(way => new AllPass(way * Size * 1.09)).ToArray();
        var (answerLeft, answerRight) = (new float[left.Length], new float[left.Length]);
        Span<float> heard = stackalloc float[8];
        for (int i = 0; i < left.Length; i++)
        {
            float inLeft = left[i], inRight = right[i], sum = 0;
            foreach (var filter in allPassLeft) inLeft = filter.Next(inLeft);
            foreach (var filter in allPassRight) inRight = filter.Next(inRight);
            for (int j = 0; j < 8; j++) sum += heard[j] = echoes[j].Heard;
            sum *= 0.25f;
            for (int j = 0; j < 8; j++) echoes[j].Send(heard[j] - sum + (j % 2 == 0 ? inLeft : inRight));
            answerLeft[i] = 0.35f * (heard[0] - heard[2] + heard[4] - heard[6]);
            answerRight[i] = 0.35f * (heard[1] - heard[3] + heard[5] - heard[7]);
        }
        return (answerLeft, answerRight);
    }

    private sealed class Echo
    {
        private readonly float[] _way;
        private readonly float _keeps, _dull;
        private float _last;
        private int _at;

        public Echo(double way, double seconds, double hertz)
        {
            _way = new float[(int)(way * AudioClip.Rate)];
            _keeps = (float)Math.Pow(0.001, way / seconds);
            _dull = (float)Math.Exp(-2 * Math.PI * hertz / AudioClip.Rate);
        }

        public float Heard => _way[_at];

        public void Send(float value)
        {
            _last = value * _keeps * (1 - _dull) + _last * _dull;
            _way[_at] = _last;
            if (++_at == _way.Length) _at = 0;
        }
    }

    /// <summary>An all-pass filter: breaks one echo into many without colouring it.</summary>
    private sealed class AllPass(double way)
    {
        private readonly float[] _way = new float[Math.Max(1, (int)(way * AudioClip.Rate))];
        private int _at;

        public float Next(float value)
        {
            float late = _way[_at], kept = value + 0.6f * late;
            _way[_at] = kept;
            if (++_at == _way.Length) _at = 0;
            return late - 0.6f * kept;
        }
    }
}
