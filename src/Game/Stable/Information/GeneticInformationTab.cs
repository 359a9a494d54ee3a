using Klavern.Engine;

namespace Klavern;

/// <summary>The genetics tab: a horse's coat in words and, once a test has revealed them, its genes, each of which explains itself.</summary>
public sealed class GeneticInformationTab : UIComponentBase
{
    public Node Unknown = null!;
    public Node Known = null!;
    public Text CoatName = null!;
    public Text PhenotypeInfo = null!;
    public Template GeneToggle = null!;
    public Node GeneGrid = null!;
    public Text InfoTitle = null!;
    public Text InfoText = null!;

    private readonly List<GeneToggleComponent> _geneToggles = [];

    /// <summary>Shows the horse's coat and genes. They never change, so only the first call fills the tab; a later one can open it.</summary>
    public void SetData(Horse horse, bool isBreedingHorse, Action? onComplete = null)
    {
        var genetics = horse.GetModule<GeneticsModule>();
        bool isKnown = isBreedingHorse || genetics.IsPhenotypeRevealed;
        Known.SetActive(isKnown);
        Unknown.SetActive(!isKnown);
        if (_geneToggles.Count == 0)
        {
            CoatName.Value = CoatNames.Of(genetics.Phenotype);
            PhenotypeInfo.Node.SetActive(!isBreedingHorse);
            if (!isBreedingHorse) PhenotypeInfo.Value = DescribeCoat(horse);
            ShowGenes(genetics.Genes);
        }
        onComplete?.Invoke();
    }

    /// <summary>Describes the coat. A white horse keeps the traits of the coat that it would have had, but none of them can be seen.</summary>
    internal static string DescribeCoat(Horse horse)
    {
        if (horse.GetModule<GeneticsModule>().Phenotype.BaseColor == HorseColor.White) return BkLoc.T("coatAllWhite");
        var describer = new Describer(horse).InitializeDescriptions(new DescriptionSettings { KnowledgeLevel = KnowledgeSettings.Omniscient });
        var lines = describer.PrepareTopics(DescriptionTopics.Visuals).TakeAll(DescriptionTopics.Visuals);
        return string.Join('\n', lines.Where(line => !string.IsNullOrEmpty(line)));
    }

    private void ShowGenes(Genes.Genome genome)
    {
        foreach (var alleles in genome.Genes.Values)
        {
            var toggle = GeneToggle.Instantiate<GeneToggleComponent>(GeneGrid);
            toggle.SetData(alleles[0], alleles[1]);
            _geneToggles.Add(toggle);
        }
        GeneToggleComponent.OnGeneExpand += ShowGeneData;
        ShowGeneData(_geneToggles[0].RawGeneName);
    }

    private void ShowGeneData(string gene)
    {
        InfoTitle.Value = gene.ToUpperInvariant();
        InfoText.Value = BkLoc.T(gene + "Info");
        foreach (var toggle in _geneToggles) toggle.SetVisualSelected(toggle.RawGeneName == gene);
    }
}
