using Klavern.Engine;

namespace Klavern;

/// <summary>One lazily built page of the stable home. Its strip and card are built when the player first turns to it, then fade in.</summary>
public sealed class RaceHorseLazyLoader : Component
{
    private const double SecondsBeforeFade = 0.01, FadeSeconds = 0.5;

    private Template _horseButtonTemplate = null!;
    private Template _horseCardTemplate = null!;
    private CanvasGroup? _myCanvasGroup;

    public Horse MyHorse { get; private set; } = null!;
    public HorseStableListItemComponent? MyListItem { get; private set; }
    public HorseCardFull? MyHorseCard { get; private set; }
    public bool HasLoadedCards { get; private set; }

    public void Initialize(Horse horse, Template strip, Template card, bool forceLoad)
    {
        (MyHorse, _horseButtonTemplate, _horseCardTemplate) = (horse, strip, card);
        _myCanvasGroup = Node.AddComponent<CanvasGroup>();
        _myCanvasGroup.Alpha = 0;
        if (forceLoad) LoadCards();
        User.Stable.OnStableUpdateFinished += UpdateCard;
    }

    protected override void OnDestroyed() => User.Stable.OnStableUpdateFinished -= UpdateCard;

    public void LoadCards()
    {
        if (HasLoadedCards) return;
        HasLoadedCards = true;
        MyListItem = _horseButtonTemplate.Instantiate<HorseStableListItemComponent>(Node);
        MyListItem.SetData(MyHorse);

        MyHorseCard = _horseCardTemplate.Instantiate<HorseCardFull>(MyListItem.HorseCardMount);
        MyHorseCard.Node.SetAsFirstSibling();
        MyListItem.Location.SetParent(MyHorseCard.LocationMount!);
        MyHorseCard.SetData(MyHorse, animate: true);
        MyHorseCard.ShowOnlyDistanceSpecialty();
        ShowSections();

        var group = _myCanvasGroup!;
        group.AlphaTo(1, FadeSeconds).After(SecondsBeforeFade).OnEnd(group.Destroy);
    }

    /// <summary>Shows the horse anew after a change of the stable: a new object for the horse, or another horse where the order has changed.</summary>
    public void RefreshHorse(Horse horse)
    {
        MyListItem?.SetData(horse);
        ShowOnCard(horse);
    }

    /// <summary>Lets the card go with the strip, which hears of each update itself: a retired horse's career would stand across its fitness.</summary>
    private void UpdateCard()
    {
        if (User.Stable.FindLivingHorse(MyHorse.ID) is { } horse) ShowOnCard(horse);
    }

    private void ShowOnCard(Horse horse)
    {
        MyHorse = horse;
        if (!HasLoadedCards) return;
        MyHorseCard!.SetData(horse);
        ShowSections();
    }

    /// <summary>Shows the card's sections for the horse's age: a foal's growth, or a grown horse's fitness.</summary>
    private void ShowSections()
    {
        var status = MyHorse.GetModule<RacingModule>().RaceStatus;
        MyHorseCard!.ShowFormRestWeight(status is RacingStatus.NOT_IN_STABLE or RacingStatus.RACING);
        MyHorseCard.ShowPotentialAndAge(status == RacingStatus.FOAL);
    }
}
