using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>One weight for each value of an enumeration, kept at a sum of 1, for weighted choices.</summary>
public class PreferenceArray
{
    private static readonly Random _random = SharedRandom.NewSource();

    public PreferenceArray() { }

    public PreferenceArray(Type enumType)
    {
        if (!enumType.IsEnum) throw new NotSupportedException($"{enumType.Name} is not an enumeration.");
        int count = Enum.GetValues(enumType).Length;
        MyType = enumType;
        Preferences = new float[count];
        Array.Fill(Preferences, 1f / count);
    }

    public PreferenceArray(Type enumType, float[] preferences)
    {
        MyType = enumType;
        Preferences = preferences;
        Rebalance([]);
    }

    [JsonPropertyName("preferences")]
    public float[] Preferences { get; set; } = [];

    [JsonIgnore]
    public Type? MyType { get; }

    public int Length => Preferences.Length;

    public float this[int index]
    {
        get => Preferences[index];
        set
        {
            Preferences[index] = value;
            Rebalance([]);
        }
    }

    public void Rebalance(IReadOnlyCollection<int> unchangedIndexes)
    {
        if (Length == 0) return;
        float sum = 0;
        for (int i = 0; i < Length; i++)
        {
            float weight = float.IsNaN(Preferences[i]) ? 1f / Length : Preferences[i];
            Preferences[i] = Utils.Clamp(weight, 0, 1);
            sum += Preferences[i];
        }
        if (sum == 1) return;
        for (int i = 0; i < Length; i++)
            if (!unchangedIndexes.Contains(i))
                Preferences[i] = Utils.MapRange(Preferences[i], 0, sum, 0, 1);
    }

    /// <summary>The index that a seed from 0 to 1 falls on; 0 when rounding leaves it beyond the last weight.</summary>
    public virtual int DeterminePreference(float seed)
    {
        float sum = 0;
        for (int i = 0; i < Length; i++)
        {
            sum += Preferences[i];
            if (seed < sum) return i;
        }
        return 0;
    }

    public void Randomize() => this[_random.Next(Length)] = _random.NextSingle();

    public virtual IEnumerator<float> GetEnumerator() => ((IEnumerable<float>)Preferences).GetEnumerator();

    /// <summary>Multiplies the left side by the right one, weight by weight, and returns it.</summary>
    public static PreferenceArray operator +(PreferenceArray lhs, PreferenceArray rhs)
    {
        for (int i = 0; i < lhs.Length; i++) lhs[i] *= rhs[i];
        lhs.Rebalance([]);
        return lhs;
    }
}
