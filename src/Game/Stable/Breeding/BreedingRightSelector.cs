/*
 * Fills a card from a breeding contract and its count of rights, and offers the actions that the
 * count allows. SetData stores horse, contract and count first and derives texts and buttons from
 * them, so it has to run before the info, sell and renew handlers, which read that state. A click
 * leaves through OnSelected with the card itself, and the listener decides what selection means.
 * The portrait is independent of SetData: both ways to make one pass through FreePicture first, so
 * a card holds at most one snapshot.
 */
using Klavern.Engine;
using Klavern.Inventory;

namespace Klavern;

/// <summary>The card of a breeding right: what the stud has to give, and how many foals the player may have by him.</summary>
public sealed class BreedingRightSelector : UIComponentBase
{
    private const float UsedUpAlpha = 0.72f, PoppedInScale = 0.5f;
    private const int SnapshotSize = 512;

    /// <summary>
    /// Static, so a listener hears the cards of all lists and tells them apart by the card it
    /// receives.
    /// </summary>
    public static BkEvent<BreedingRightSelector> OnSelected = new();

    /// <summary>A card that was filled before shows again.</summary>
    public static BkEvent<BreedingRightSelector> OnCardEnabled = new();

    public CanvasGroup? ItemGroup;
    public RawImage? HorseRawImage;
    public GradeIcon Icon = null!;
    public Text HorseName = null!;
    public Text HorseStyle = null!;
    public Text NumBreedingRights = null!;
    public Text? DistanceLabel;
    /// <summary>The name of his coat, on cards without his picture.</summary>
    public Text? Coat;
    public GradeIconWithLabel[] GradedAttributes = [];
    public Node? InfoButton;
    public Node? SellButton;
    public Node? RenewButton;
    public Text? RenewCost;
    public Image? RenewCurrencyIcon;
    /// <summary>The node for the frame that a list puts around its selected card.</summary>
    public Node? HighLiteMount;
    public Text NumStarsLeft = null!;
    public Text NumStarsRight = null!;
    public Text NumStarsMud = null!;
    public Text NumStarsDirt = null!;
    public Text NumStarsGrass = null!;
    public Node? ScaleEffectHolder;

    /// <summary>
    /// The count from the last SetData; zero on an unfilled card, which therefore cannot breed.
    /// </summary>
    private int _amount;
    /// <summary>
    /// Owned by the card, and null while the portrait is live or absent.
    /// </summary>
    private Texture? _snapshot;

    public Horse MyHorse { get; private set; } = null!;
    /// <summary>
    /// Null until the first SetData, in spite of its type; OnEnabled relies on this.
    /// </summary>
    public BreedingContract Contract { get; private set; } = null!;
    public bool CanBreed => _amount > 0;

    public void SetData(ItemBin<BreedingContract> bin) => SetData(bin.Type, (int)bin.Count);

    /// <param name="contract">For a stud that is still offered.</param>
    public void SetData(BreedingContract contract, int amount, bool animateAmount = false)
    {
        // The throw comes before any assignment, so a contract without a stud leaves the card with
        // its former data.
        MyHorse = contract.Horse ?? throw new ArgumentException($"There is no stud \"{contract.HorseID}\".", nameof(contract));
        (Contract, _amount) = (contract, amount);
        Node.Name = "b_" + MyHorse.Name;
        NumBreedingRights.Value = "x" + amount.ToGrouped();
        ShowStud(MyHorse.GetModule<RacingModule>());
        ShowButtons();
        // A list that is being filled stops here; only a changed count on a visible card, as after
        // a sale or renewal, gets sound and punch.
        if (!animateAmount) return;
        AudioManager.Instance?.PlayChatMessage();
        BkUtils.PunchScale(NumBreedingRights.Node);
    }

    /// <summary>Lets the card pop in at half its size, as one of many.</summary>
    public void DoScaleEffect(double delay)
    {
        if (ScaleEffectHolder == null) return;
        // Set at once and not by the tween, or the card would show at its old scale during the
        // delay.
        BkUtils.SetLocalScale(ScaleEffectHolder, 0);
        ScaleEffectHolder.ScaleTo(PoppedInScale, 0.33).After(delay).Ease(Ease.OutBounce);
    }

    /// <summary>Shows a live portrait, which ends with the card or with its next picture.</summary>
    public void ForceHorseRender(Horse horse)
    {
        if (HorseRawImage == null) return;
        FreePicture();
        PreviewManager.Instance.RenderHorseToImage(horse, HorseRawImage, HorsePreviewParams.AngledFacingRight);
    }

    /// <summary>Shows a still portrait, which the card frees.</summary>
    public void GenerateSnapShot(Horse horse)
    {
        if (HorseRawImage == null) return;
        FreePicture();
        // Kept in the field as well as in the image, because FreePicture disposes what the field
        // holds.
        _snapshot = PreviewManager.Instance.GenerateSnapshotOfHorse(horse, SnapshotSize, SnapshotSize, HorsePreviewParams.AngledFacingRight);
        HorseRawImage.Texture = _snapshot;
    }

    public void OnClicked() => OnSelected.RaiseFrom(this);

    public void OnHorseInfoButtonPressed() => PopupHorseInformation.OpenForStud(MyHorse!);
    public void OnHorseSellButtonPressed() => PopupSellBreedingRights.Open(this, Contract, _amount);
    public void OnHorseRenewButtonPressed() => PopupRenewBreedingRights.Open(this, Contract);

    protected override void OnEnabled()
    {
        // A card can be enabled before SetData has run, and listeners would then receive one
        // without a contract.
        if (Contract != null) OnCardEnabled.RaiseFrom(this);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        FreePicture();
    }

    private void ShowStud(RacingModule racing)
    {
        Icon.SetGrade(MyHorse.LetterGrade);
        HorseName.Value = MyHorse.Name;
        HorseStyle.Value = BkLoc.T(racing.RunStyle.ToString());
        DistanceLabel?.Value = BkLoc.T("bestDistances",
            new BkLocHash("minDist", racing.Distance.MinValue.ToDigits(), "maxDist", racing.Distance.MaxValue.ToDigits()));
        // Without a label the right side is not evaluated, so the genetics are not looked up.
        Coat?.Value = CoatNames.Of(MyHorse.GetModule<GeneticsModule>().Phenotype);
        // Pairs badges and attributes by position and stops at the shorter: three badges before
        // five attributes show the first three.
        foreach (var (badge, (name, attribute)) in GradedAttributes.Zip(racing.Attributes)) badge.SetData(name, attribute);
        (NumStarsLeft.Value, NumStarsRight.Value) = (Stars(SkillName.LeftTurn), Stars(SkillName.RightTurn));
        (NumStarsMud.Value, NumStarsDirt.Value, NumStarsGrass.Value) = (Stars(SkillName.Mudder), Stars(SkillName.Dirt), Stars(SkillName.Grass));

        string Stars(SkillName skill) => racing.Skills[skill].Stars.ToDigits();
    }

    private void ShowButtons()
    {
        var rules = ConfigurationManager.RuntimeConfiguration;
        if (!TutorialManager.IsComplete(TutorialVersion.V2, TutorialSteps.V2.FinishBreeding)) InfoButton?.SetActive(false);
        // Selling and renewing exclude each other: two rights can offer a sale, none a renewal,
        // and each also needs its switch in the configuration.
        SellButton?.SetActive(rules.RightsSellingEnabled && CanBreed);
        // Cards without this button skip the fading too, so a used-up one keeps its opacity.
        if (RenewButton == null) return;
        bool isRenewable = rules.RightsRenewingEnabled && !CanBreed;
        RenewButton.SetActive(isRenewable);
        // Set in both cases, since the same card is refilled: at zero rights it fades to 0.72, and
        // after a renewal it returns to 1.
        ItemGroup?.Alpha = isRenewable ? UsedUpAlpha : 1;
        RenewCost?.Value = UIUtils.ToKMB(rules.GetBreedingRightRenewValue(MyHorse.LetterGrade.CompoundLetter));
        RenewCurrencyIcon?.Sprite = RightsExchange.Icon;
    }

    private void FreePicture()
    {
        PreviewManager.EndPreviewIn(HorseRawImage);
        _snapshot?.Dispose();
        // Cleared so that a later call, such as the one on destruction, does not dispose the same
        // texture again.
        _snapshot = null;
    }
}
