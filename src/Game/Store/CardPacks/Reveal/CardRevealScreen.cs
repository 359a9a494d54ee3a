using Klavern.Engine;
using Klavern.Inventory;
using Klavern.Offers;

namespace Klavern;

/// <summary>The screen that turns the won cards over, one by one and in any order. A press ends a turn; the next one brings the next card.</summary>
public sealed class CardRevealScreen : UIScreenBase
{
    private const string PlayTrigger = "shouldPlay", Revealed = "PlayAgain";

    private static readonly IconSet Backings = new("CardBackings");

    /// <summary>Holds everything on the screen, and is hidden for the summary.</summary>
    public Node Stage = null!;
    public BreedingRightSelector BreedingHorseDetails = null!;
    public Text NextLabel = null!;
    public Text RemainingRightsLabel = null!;
    public Image CardBacking = null!;
    public Image BoxBacking = null!;
    public Timeline CardAnim = null!;
    public Timeline Particles = null!;
    public Node CardHolder = null!;
    public Node ParticleHolder = null!;
    public SparkleEmitter[] Sparkles = [];
    /// <summary>Smoke and rays, which take the colour of the stud's grade.</summary>
    public Image[] Tinted = [];

    private List<BreedingContract> _remaining = [];
    private int _total;
    private Horse? _lastHorse;

    /// <summary>Opens the screen. Call <see cref="CardRevealHandler.Reveal"/> instead, which knows the cards.</summary>
    internal static void Open(WayOn wayOn) => UIManager.Instance.LoadScreenWithoutWayBack(Screens.Screen_CardReveal, wayOn.ToParams());

    public void OnNextButtonPressed()
    {
        if (CardAnim.CurrentState != Revealed)
        {
            CardAnim.Play(Revealed);
            OnCardAnimReveal();
        }
        else if (_remaining.Count > 0) DoCardReveal();
        else GoToNextScreen();
    }

    protected override void ScreenStart()
    {
        _remaining = CardRevealHandler.Contracts;
        _total = _remaining.Count;
        if (CardRevealHandler.CardSource is GachaOffer { Tier: not (GachaOfferTiers.None or GachaOfferTiers.Special) and var tier })
            (CardBacking.Sprite, BoxBacking.Sprite) = (Backings["CardBacking" + tier], Backings["BoxBacking" + tier]);
        UIManager.Instance.SetHudVisibility(false);
        CardAnimation.OnStart += OnCardAnimStart;
        CardAnimation.OnReveal += OnCardAnimReveal;
        DoCardReveal();
        // The later studs get their coats while the first is looked at.
        TextureManager.Instance.PaintCoats([.. _remaining.Select(contract => contract.Horse!)]);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Barn3DHelper.ShowBehind(this, null);
        if (UIManager.Exists && UIManager.Instance.CurrentScreen != Screens.Screen_CardReveal) UIManager.Instance.SetHudVisibility(true);
    }

    private void DoCardReveal()
    {
        CardHolder.SetActive(false);
        ParticleHolder.SetActive(false);

        var contract = BkUtils.RandomItem(_remaining);
        _remaining.Remove(contract);
        BreedingHorseDetails.SetData(contract, 1);
        _lastHorse = BreedingHorseDetails.MyHorse;
        Tint(_lastHorse.LetterGrade.Color);
        BreedingHorseDetails.ForceHorseRender(_lastHorse);

        RemainingRightsLabel.Value = _total == 1 ? "" : BkLoc.T("xofyremaining", new BkLocHash("x", _remaining.Count.ToDigits(), "y", _total.ToDigits()));
        NextLabel.Value = _remaining.Count > 0 ? BkLoc.T("nextcard") : BkLoc.T("CONTINUEBUTTON");
        CardAnim.SetTrigger(PlayTrigger);
        AudioManager.Instance?.PlayPackOpen();
    }

    private void Tint(Color color)
    {
        foreach (var emitter in Sparkles) emitter.SetColor(color);
        foreach (var image in Tinted) image.Color = color.WithAlpha(image.Color.A);
    }

    private void OnCardAnimStart()
    {
        CardHolder.SetActive(true);
        foreach (var emitter in Sparkles) emitter.OnCardAnimStart();
    }

    private void OnCardAnimReveal()
    {
        if (ParticleHolder.Active) return;
        ParticleHolder.SetActive(true);
        Barn3DHelper.ShowBehind(this, _lastHorse);
        Particles.SetTrigger(PlayTrigger);
        foreach (var emitter in Sparkles) emitter.OnCardAnimReveal();
    }

    private void GoToNextScreen()
    {
        PreviewManager.Instance.DeletePreview(_lastHorse);
        Stage.SetActive(false);
        var wayOn = WayOn.Of(this);
        if (TutorialManager.IsV2TutorialDone())
        {
            PopupGachaSummary.Open(wayOn);
            return;
        }
        CardRevealHandler.Clear();
        (wayOn with { ReopensStore = false }).GoOn();
    }
}
