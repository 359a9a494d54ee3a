/*
 * Opens one horse's information as an own horse, a stud or a rival's horse, told apart by screen
 * parameters that PopupStart turns into two flags. Those flags decide which tabs can be reached
 * and whether the test kit is offered. SetHorseData fills the stats card, the header and the kit
 * at once, while the other tabs are filled through SelectAfterLoad when they are tapped. For an
 * own horse, each stable update runs UpdateMyHorse, which swaps in the current horse object and
 * refreshes what is shown.
 */
using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The information popup: one horse in four tabs, and for the player's own the test kit that finds a hidden skill.</summary>
public sealed class PopupHorseInformation : UIPopupBase
{
    /// <summary>
    /// The breeding key counts as soon as it is present, whatever its value, while the other
    /// owner's key is read as a boolean that defaults to false.
    /// </summary>
    private const string HorseKey = "horse", BreedingKey = "isBreeding", OtherOwnerKey = "not_my_horse";
    /// <summary>
    /// These index both Tabs and Buttons, so the layout must list the two arrays in this same
    /// order.
    /// </summary>
    private const int StatsTab = 0, GeneticsTab = 1, HistoryTab = 2, BloodlineTab = 3;

    /// <summary>The grades of other players' horses whose bloodline tab is hidden: how they were bred stays a secret.</summary>
    private static readonly IReadOnlyList<string> SecretGrades = ["AAA", "S", "SS", "SS+"];

    public Node[] Tabs = [];
    public InformationTabButton[] Buttons = [];
    public BloodlineHeader Bloodline = null!;
    public HistoryInformationTab History = null!;
    public GeneticInformationTab Genetics = null!;
    public HorsecardHeader HorsecardHeader = null!;
    public RawImage Portrait = null!;
    public Node OwnStripes = null!;
    public Node LoadingPane = null!;
    public HorseCardFull HorseCard = null!;
    public Node UnlockSkillsContainer = null!;
    public Text HiddenSkills = null!;
    public Image UnlockSkillsCostIcon = null!;
    public Text UnlockSkillsCostAmount = null!;

    private Horse _myHorse = null!;
    private bool _isBreedingHorse, _isOtherUsersHorse, _isLoading;
    /// <summary>
    /// Null while no kit can be bought: the horse isn't the player's own, no skill is hidden, or no
    /// offer exists for that number of skills.
    /// </summary>
    private NamedOffer? _geneticTestKitOffer;

    private bool IsOwnHorse => !_isBreedingHorse && !_isOtherUsersHorse;

    public static void Open(Horse horse) => Load(new ScreenParams { [HorseKey] = horse });
    public static void OpenForStud(Horse stud) => Load(new ScreenParams { [HorseKey] = stud, [BreedingKey] = true });
    public static void OpenForRival(Horse horse) => Load(new ScreenParams { [HorseKey] = horse, [OtherOwnerKey] = true });

    private static void Load(ScreenParams parameters) => PopupLoader.LoadPopup(Popups.Popup_HorseInformation, parameters);

    protected override void PopupStart()
    {
        if (GetScreenParam<Horse>(HorseKey) is not { } horse)
        {
            Logger.Error(HasScreenParam(HorseKey) ? "Horse passed into PopupHorseInformation is null" : "Missing screen param: Horse");
            ClosePopup();
            return;
        }
        (_isBreedingHorse, _isOtherUsersHorse) = (HasScreenParam(BreedingKey), GetScreenParam(OtherOwnerKey, false));

        // The opener's card may be older than the last test kit, and the server refuses a kit for the wrong number of skills.
        if (IsOwnHorse && User.Stable.FindLivingHorse(horse.ID) is { } current) horse = current;
        Buttons[HistoryTab].Node.SetActive(!_isBreedingHorse);
        Buttons[BloodlineTab].Node.SetActive(!(_isOtherUsersHorse && SecretGrades.Contains(horse.LetterGrade.CompoundLetter)));
        OwnStripes.SetActive(IsOwnHorse);
        // The stats tab needs no loading pane, because SetHorseData fills its card in the same
        // call.
        SetSelectedTab(StatsTab);
        SetHorseData(horse, animate: true);
        ShowPortrait(horse);
        Barn3DHelper.ShowBehind(this, horse);
        if (IsOwnHorse) User.Stable.OnStableUpdateFinished += UpdateMyHorse;
    }

    protected override void OnPopupDestroyed()
    {
        Barn3DHelper.ShowBehind(this, null);
        PreviewManager.EndPreviewIn(Portrait);
    }

    /// <summary>Ends the loading state, since another popup may cover this one while a tab fills.</summary>
    protected override void OnDisabled() => SetLoading(false);

    public void OnFullStatsSelected() => SetSelectedTab(StatsTab);
    /// <summary>
    /// The lambda reads the horse when the tab fills, some frames after the tap, so an update in
    /// between is not lost.
    /// </summary>
    public void OnGeneticsSelected() => StartRoutine(SelectAfterLoad(GeneticsTab, () => Genetics.SetData(_myHorse, _isBreedingHorse)));
    public void OnHistorySelected() => StartRoutine(SelectAfterLoad(HistoryTab, () => History.SetData(_myHorse)));
    public void OnBloodlineSelected() => StartRoutine(SelectAfterLoad(BloodlineTab, () => Bloodline.SetData(_myHorse)));

    public void OnPurchaseButtonPressed()
    {
        if (_geneticTestKitOffer is not { } offer) return;
        // The purchase is confirmed only if the wallet covers the price, and the reveal is
        // requested only from the confirmation's callback.
        if (!User.Wallet.HasSufficientFunds(offer.VcPrice)) PopupLoader.LoadInsufficientFundsPopup(offer.VcPrice);
        else PopupLoader.LoadConfirmPurchasePopup(
            BkLoc.T("GENETIC TESTING KIT"), () => Game.RevealPhenotype(_myHorse.ID, offer.ID, OnSkillRevealed), price: offer.VcPrice);
    }

    private void OnSkillRevealed(string? name)
    {
        // The name must match a member of SkillName, since Enum.Parse throws on one that it
        // doesn't know.
        var skill = _myHorse.GetModule<RacingModule>().Skills[Enum.Parse<SkillName>(name!)];
        // The answer can arrive after the popup is gone; the card is then left alone, but the
        // player still learns which skill was found.
        if (IsAlive) HorseCard.HighlightSkill(skill);
        var found = new BkLocHash("skill", skill.LocalizedLongName, "stars", skill.Stars.ToDigits());
        PopupLoader.LoadImagePop("SUCCESS!", new LocalizationKey("geneticKitPurchaseSuccess", found),
            IconManager.SpriteForStoreItem("GeneIconDNA"), new PopupButtonData("OKAY"));
    }

    /// <summary>Shows the horse anew after an update. The player stays on the tab that he reads.</summary>
    private void UpdateMyHorse()
    {
        // A horse that is no longer among the living ones leaves the display as it was.
        if (User.Stable.FindLivingHorse(_myHorse.ID) is not { } horse) return;
        SetHorseData(horse, animate: false);
        // A kit may have revealed the genes, so an open genetics tab must switch from its unknown
        // to its known side. A closed one does so when it is next tapped.
        if (Tabs[GeneticsTab].Active) Genetics.SetData(horse, _isBreedingHorse);
    }

    private void SetHorseData(Horse horse, bool animate)
    {
        // Must come first: RefreshSkills counts the hidden skills of this field, not of the
        // parameter.
        _myHorse = horse;
        HorseCard.SetData(horse, _isBreedingHorse, animate);
        HorseCard.HorseIcon?.SetData(horse, IsOwnHorse);
        HorseCard.ShowFormRestWeight(!_isBreedingHorse && horse.GetModule<RacingModule>().RaceStatus == RacingStatus.RACING);
        HorsecardHeader.SetData(horse);
        RefreshSkills();
    }

    /// <summary>Shows the horse's portrait. One that stands on the racecourse keeps its actor there.</summary>
    private void ShowPortrait(Horse horse)
    {
        var actor = horse.Model;
        PreviewManager.Instance.RenderHorseToImage(horse, Portrait, HorsePreviewParams.AngledFacingLeft);
        horse.Model = actor;
    }

    private void RefreshSkills()
    {
        // Counts zero for a stud or a rival's horse, which hides the kit and also keeps the
        // missing offer from being logged as an error.
        int hidden = IsOwnHorse ? _myHorse.GetModule<RacingModule>().Skills.Values.Count(skill => !skill.IsKnown) : 0;
        // There is a separate offer for each number of hidden skills: three unknown ones look up
        // "genetic_test_kit_3".
        string id = "genetic_test_kit_" + hidden.ToDigits();
        _geneticTestKitOffer = hidden > 0 ? OfferManager.GetStaticOffer(id) : null;
        UnlockSkillsContainer.SetActive(_geneticTestKitOffer != null);
        if (_geneticTestKitOffer is { VcPrice: var price })
        {
            // Unrevealed genes take precedence over the count, so a horse with one hidden skill
            // and unknown genes gets the text about both.
            string finds = !_myHorse.GetModule<GeneticsModule>().IsPhenotypeRevealed ? "genesAndSkillHidden" : hidden == 1 ? "oneSkillHidden" : "skillsHidden";
            HiddenSkills.Value = BkLoc.T(finds, new BkLocHash("count", hidden.ToDigits()));
            UnlockSkillsCostIcon.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(price);
            UnlockSkillsCostAmount.Value = UIUtils.VirtualCurrencyAmount(price, false);
        }
        else if (hidden > 0) Logger.Error("Failed to find static offer for " + id);
    }

    /// <summary>Fills a tab and opens it. The loading pane is drawn before the tab fills, and stays until the tab is laid out.</summary>
    private IEnumerator<Wait?> SelectAfterLoad(int tab, Action fill)
    {
        // A tap during loading is dropped, so two fills never overlap and the lit button stays
        // that of the tab being filled.
        if (_isLoading) yield break;
        SetLoading(true);
        SetSelectedTab(tab);
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        fill();
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        SetLoading(false);
    }

    /// <summary>
    /// Sets the flag and the pane together, so taps are ignored exactly while the pane is switched
    /// on.
    /// </summary>
    private void SetLoading(bool isLoading) => LoadingPane.SetActive(_isLoading = isLoading);

    private void SetSelectedTab(int tab)
    {
        for (int i = 0; i < Tabs.Length; i++)
        {
            Tabs[i].SetActive(i == tab);
            Buttons[i].Highlight.SetActive(i == tab);
        }
    }
}
