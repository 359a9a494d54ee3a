namespace Klavern;

/// <summary>How far a colour is pulled towards a target, from 0 to 1, in the colours that are drawn.</summary>
public sealed record DilutionFactor(Color TargetColor, float Power)
{
    /// <summary>Several dilutions pull together towards the mean of their targets.</summary>
    public static Color Dilute(Color input, params IReadOnlyList<DilutionFactor> factors)
    {
        if (factors.Count == 0) return input;
        var target = new Color(
            factors.Average(factor => factor.TargetColor.R), factors.Average(factor => factor.TargetColor.G),
            factors.Average(factor => factor.TargetColor.B), factors.Average(factor => factor.TargetColor.A));
        float power = 1 - factors.Aggregate(1f, (undiluted, factor) => undiluted * (1 - factor.Power));
        var change = new DilutionFactor(target, power).GetDilutionVector(input);
        return new Color(input.R + change.R, input.G + change.G, input.B + change.B, input.A + change.A);
    }

    public Color GetDilutionVector(Color input)
    {
        float power = Math.Clamp(Power, 0, 1);
        return new Color(
            (TargetColor.R - input.R) * power, (TargetColor.G - input.G) * power,
            (TargetColor.B - input.B) * power, (TargetColor.A - input.A) * power);
    }
}
