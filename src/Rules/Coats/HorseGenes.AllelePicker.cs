namespace Klavern;

public static partial class HorseGenes
{
    /// <summary>The odds of a gene's alleles in horses without parents.</summary>
    public sealed class AllelePicker
    {
        private readonly OrderedDictionary<int, int> _probabilities = [];

        public IEnumerable<int> AlleleIds => _probabilities.Keys;

        public AllelePicker SetProbability(int alleleId, int percentage)
        {
            _probabilities[alleleId] = percentage;
            return this;
        }

        public void Validate()
        {
            if (_probabilities.Values.Sum() != 100) throw new ArgumentException("Allele probabilities must sum to 100");
        }

        public int GetRandomAllele(Random random)
        {
            var roll = random.Next(1, 101);
            var ceiling = 0;
            foreach (var (alleleId, percentage) in _probabilities)
            {
                ceiling += percentage;
                if (roll <= ceiling) return alleleId;
            }

            Logger.Debug($"rangeFloor {ceiling} roll {roll}");
            throw new InvalidOperationException("Should never get here!");
        }
    }
}
