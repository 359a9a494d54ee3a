using Klavern.Genes;

namespace Klavern.Server;

/// <summary>No horse can be made or read before the map of its genes is known to this process.</summary>
public static class HorseGenome
{
    public static void Register() =>
        GenomeDefinition.RegisterGenomeDefinition(HorseGenes.RegisteredGeneDefinitionType, HorseGenes.HorseGenomeDefinition);
}
