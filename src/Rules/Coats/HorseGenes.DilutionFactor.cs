namespace Klavern;

public static partial class HorseGenes
{
    /// <summary>How far a colour is pulled towards a target, from 0 to 1.</summary>
    public sealed record DilutionFactor(Color TargetColor, float Power)
    {
        /// <summary>Several dilutions pull together towards the mean of their targets.</summary>
        public static Color Dilute(Color input, params IReadOnlyList<DilutionFactor> factors)
        {
            if (factors.Count == 0) return input;

            var targets = new Color();
            var undiluted = 1f;
            foreach (var factor in factors)
            {
                targets += factor.TargetColor;
                undiluted *= 1f - factor.Power;
            }
            return input + new DilutionFactor(targets / factors.Count, 1f - undiluted).GetDilutionVector(input);
        }

        public Color GetDilutionVector(Color input) => (TargetColor - input) * Power;
    }
}
