/*
 * Shows one horse in the barn with a switch for each parent's allele and writes changes straight
 * into that horse's genetics module. ScreenStart fills the list of breeding horses and the
 * switches, subscribes to the switches' event and, a moment later, displays the player's current
 * horse. A press travels from GeneSwitch through EditGene and ReplaceGenes to RefreshHorse, which
 * redraws the text, the barn, the card and the switches. Stepping through the breeding horses or
 * tapping a row ends in the same RefreshHorse. Leave by ExitScreen, which ends the subscription.
 */
using Klavern.Engine;
using Klavern.Genes;

namespace Klavern;

/// <summary>
/// A screen on which a developer changes a horse's genes and sees the coat that they give. The server hears nothing of it: the player's horse keeps the change
/// until the stable's next update, a stud until the rules are read again.
/// </summary>
public sealed class GeneticsEditor : UIScreenBase
{
    public BkUserCameraControl CameraControl = null!;
    public Text HorseGenomeText = null!;
    public HorseCardFull HorseCard = null!;
    public Node HorseChooserPopup = null!;
    public Template HorseRowTemplate = null!;
    public Node ScrollParent = null!;
    public Template GeneTemplate = null!;
    public Node GeneParent = null!;

    private readonly List<GeneSwitch> _geneSwitches = [];
    /// <summary>
    /// Keeps insertion order, so the arrows can step by index while a tapped row finds its horse by
    /// id.
    /// </summary>
    private readonly OrderedDictionary<string, Horse> _breedingHorses = [];
    /// <summary>
    /// Stays -1 while the player's own horse from the start is on display. From there ToggleRight
    /// goes to index 0 and ToggleLeft to the last.
    /// </summary>
    private int _breedingHorseIdx = -1;

    /// <summary>The one on display; null in the screen's first moment.</summary>
    public Horse? Horse { get; private set; }

    public static void Open() =>
        UIManager.Instance.LoadScreen(Screens.Screen_GeneticsEditor, new ScreenParams { [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true });

    protected override void ScreenStart()
    {
        UIManager.Instance.SetHudVisibility(false);
        UIManager.Instance.ShowEngineTexture();
        Barn3DHelper.SetActive(isBarnActive: true, useHeroShot: true);
        HideRights();
        PopulateBreedingRights();
        // Must be done before the first RefreshHorse, which sets only the switches already in
        // _geneSwitches.
        PopulateGeneSwitches();
        if (Barn3DHelper.Instance is { } barn)
            CameraControl.Initialize(barn.BarnCamera.ParentContainer, barn.BarnCamera.MyCamera, shouldClamp: false, -1, -1, shouldActivate: true);
        // The event is static and outlives the screen, so the handler has to be taken off again in
        // ExitScreen.
        GeneSwitch.OnGeneSwitched += EditGene;
        // Until this runs Horse is null, and EditGene and ReplaceGenes do nothing.
        CallAfter(0.02, () => RefreshHorse(User.CurrentHorse!));
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (Keys.WasReleased(Key.Left)) ToggleLeft();
        if (Keys.WasReleased(Key.Right)) ToggleRight();
        if (Keys.WasReleased(Key.R)) RandomizeCurrentHorseGenes();
    }

    /// <summary>
    /// Wraps round: with three horses, index 0 leads to 2. An empty list yields -1, which
    /// LoadBreedingHorseIntoDisplay ignores.
    /// </summary>
    public void ToggleLeft() => LoadBreedingHorseIntoDisplay(_breedingHorseIdx > 0 ? _breedingHorseIdx - 1 : _breedingHorses.Count - 1);

    public void ToggleRight() => LoadBreedingHorseIntoDisplay(_breedingHorseIdx + 1 < _breedingHorses.Count ? _breedingHorseIdx + 1 : 0);

    public void RandomizeCurrentHorseGenes() => ReplaceGenes(new GeneticsModule());

    public void OnShowRightsPressed() => HorseChooserPopup.SetActive(true);

    public void HideRights() => HorseChooserPopup.SetActive(false);

    public void OnHorseRowTapped(string id)
    {
        HideRights();
        // Expects an id stored by PopulateBreedingRights, as the rows have; IndexOf gives -1 for
        // an unknown one.
        LoadBreedingHorseIntoDisplay(_breedingHorses.IndexOf(id));
    }

    public void OnEmailPressed() => BkNativeUtils.Email(BuildSettings.Current.DeveloperMail, "Genes for " + Horse?.Name, HorseGenomeText.Value);

    public void ExitScreen()
    {
        GeneSwitch.OnGeneSwitched -= EditGene;
        UIUtils.ReturnToMainMenu();
    }

    private void EditGene(int parentId, string geneName, int alleleId)
    {
        if (Horse == null) return;
        // Edits the allele on the genome taken from the horse, then wraps that genome in a new
        // module for ReplaceGenes.
        var genome = GenesOf(Horse);
        genome.EditAllele(parentId, new Allele(geneName, alleleId));
        ReplaceGenes(new GeneticsModule(genome));
    }

    private void ReplaceGenes(GeneticsModule genetics)
    {
        if (Horse == null) return;
        // The horse already has a genetics module, since its genes are on display, so the new one
        // has to overwrite it.
        Horse.AddModule(genetics, overwriteExisting: true);
        RefreshHorse(Horse);
    }

    private void LoadBreedingHorseIntoDisplay(int index)
    {
        if (_breedingHorses.Count == 0) return;
        _breedingHorseIdx = index;
        RefreshHorse(_breedingHorses.GetAt(index).Value);
    }

    private void RefreshHorse(Horse horse)
    {
        Horse = horse;
        var genome = GenesOf(horse);
        HorseGenomeText.Value = KlavernJson.Write(genome);
        Barn3DHelper.Instance?.MoveToHero(horse, showJockey: false);
        HorseCard.SetData(horse, isBreedingHorse: true);
        var genes = genome.Genes;
        // SetData only shows the allele and raises no event, so this loop does not lead back into
        // EditGene. It throws if an allele's name differs from the switch's gene.
        foreach (var each in _geneSwitches) each.SetData(genes[each.GeneName][each.ParentID]);
    }

    private void PopulateBreedingRights()
    {
        // Null from GetBreeders counts as no horses.
        foreach (var (id, horse) in BreedingHorses.GetBreeders() ?? new Dictionary<string, Horse>())
        {
            Logger.Debug($"Analyzing {id} - {horse.Name}");
            _breedingHorses[id] = horse;
            HorseRowTemplate.Instantiate<StudRow>(ScrollParent).SetData(id, horse);
        }
        // Genomes are compared by their JSON: five horses, two of which are written alike, give 4.
        int genomes = _breedingHorses.Values.DistinctBy(horse => KlavernJson.Write(GenesOf(horse))).Count();
        Logger.Info($"{_breedingHorses.Count} Total Breeding Rights, {genomes} Unique Gene Sets");
    }

    /// <summary>Makes a switch for each gene of the species' definition, so that a new gene needs no change here.</summary>
    private void PopulateGeneSwitches()
    {
        // NumberOfStates is the count of valid alleles, and a switch steps modulo that number:
        // with 3, the states run 0, 1, 2 and back to 0. ParentID is not set here, so the
        // template's switches must bring their own.
        foreach (var gene in HorseGenes.HorseGenomeDefinition.Regions.SelectMany(region => region.Genes))
        {
            var cell = GeneTemplate.Instantiate(GeneParent);
            cell.Name = "Gene" + gene.Gene;
            cell.GetComponentInChildren<Text>()!.Value = gene.Gene;
            foreach (var each in cell.GetComponentsInChildren<GeneSwitch>())
            {
                (each.GeneName, each.NumberOfStates) = (gene.Gene, gene.ValidAlleles.Count);
                _geneSwitches.Add(each);
            }
        }
    }

    private static Genome GenesOf(Horse horse) => horse.GetModule<GeneticsModule>().Genes;
}
