using Klavern.Engine;

namespace Klavern;

/// <summary>One page of the stable home. Its strip and card are built when the player first turns to it, then fade in.</summary>
public sealed class RaceHorseLazyLoader : Component
{
    private const double SecondsBeforeFade = 0.01, FadeSeconds = 0.5;

    private Template _horseButtonTemplate = null!;
    private Template _horseCardTemplate = null!;
    private RacingStatus _racingStatus;
    private CanvasGroup? _myCanvasGroup;

    public Horse MyHorse { get; private set; } = null!;
    public HorseStableListItemComponent? MyListItem { get; private set; }
    public HorseCardFull? MyHorseCard { get; private set; }
    public bool HasLoadedCards { get; private set; }

    public void Initialize(Horse horse, Template strip, Template card, bool forceLoad)
    {
        (MyHorse, _horseButtonTemplate, _horseCardTemplate) = (horse, strip, card);
        _racingStatus = horse.GetModule<RacingModule>().RaceStatus;
        _myCanvasGroup = Node.AddComponent<CanvasGroup>();
        _myCanvasGroup.Alpha = 0;
        if (forceLoad) LoadCards();
    }

    public void LoadCards()
    {
        if (HasLoadedCards) return;
        HasLoadedCards = true;
        MyListItem = _horseButtonTemplate.Instantiate<HorseStableListItemComponent>(Node);
        MyListItem.SetData(MyHorse);

        MyHorseCard = _horseCardTemplate.Instantiate<HorseCardFull>(MyListItem.HorseCardMount);
        MyHorseCard.Node.SetAsFirstSibling();
        MyHorseCard.SetData(MyHorse, animate: true);
        MyHorseCard.ShowOnlyDistanceSpecialty();
        MyHorseCard.ShowFormRestWeight(_racingStatus is RacingStatus.NOT_IN_STABLE or RacingStatus.RACING);
        MyHorseCard.ShowPotentialAndAge(_racingStatus == RacingStatus.FOAL);

        var group = _myCanvasGroup!;
        group.AlphaTo(1, FadeSeconds).After(SecondsBeforeFade).OnEnd(group.Destroy);
    }

    /// <summary>After the stable was rebuilt: the same horse as a new object.</summary>
    public void RefreshHorse(Horse horse)
    {
        MyHorse = horse;
        if (!HasLoadedCards) return;
        MyListItem!.SetData(horse);
        MyHorseCard!.SetData(horse);
    }
}
