using Klavern.Engine;
using Klavern.Model;
using static Klavern.QuestCategory;

namespace Klavern;

/// <summary>The categories, side by side, and the filters below them.</summary>
public sealed partial class QuestsScreen
{
    private const string TutorialType = "tutorial", RacingType = "racing", BreedingType = "breeding";
    private const float UnchosenFilterAlpha = 0.1f;

    /// <summary>What stands on the events' page: also what is won on an event's own page or in the online profile, for "claim all" claims that, too.</summary>
    private static readonly QuestCategory[] EventCategories = [Dynamic, Series, Season];

    public QuestTab TutorialQuestsButton = null!;
    public QuestTab DynamicQuestsButton = null!;
    public QuestTab AchievementsButton = null!;
    public QuestTab DailyQuestsButton = null!;
    public QuestTab WeeklyQuestsButton = null!;
    public QuestTab MonthlyQuestsButton = null!;
    public Template FilterButtonTemplate = null!;
    public Node FilterButtonsContainer = null!;

    private readonly List<QuestTab> _activeButtons = [];
    private readonly List<QuestTab> _filterButtons = [];
    private bool _areTutorialQuestsComplete;
    private Tween? _alphaTweener;

    private void InitializeButtons()
    {
        _areTutorialQuestsComplete = !QuestsManager.GetAchievementsConfig().QuestLists.SelectMany(QuestsManager.GetQuestsOfList)
            .Any(quest => quest.Type == TutorialType && QuestsManager.GetUserQuestProgress(quest) is { Status: not QuestStatus.Claimed });
        if (_areTutorialQuestsComplete) TutorialQuestsButton.Node.SetActive(false);
        else SetUp(TutorialQuestsButton, Achievements, takesTitle: false);
        SetUp(DynamicQuestsButton, Dynamic, takesTitle: false);
        SetUp(AchievementsButton, Achievements);
        SetUp(DailyQuestsButton, Daily);
        SetUp(WeeklyQuestsButton, Weekly);
        SetUp(MonthlyQuestsButton, Monthly);
    }

    private void SetUp(QuestTab button, QuestCategory category, bool takesTitle = true)
    {
        button.Node.SetActive(PageOf(category).Any(IsRunning));
        if (button.Node.Active) _activeButtons.Add(button);
        if (takesTitle && QuestsManager.GetQuestDictionary()[category].QuestLists is [{ Title: { } title }, ..]) button.Label.Value = BkLoc.T(title).ToUpper();
    }

    /// <summary>The categories that share the page of this one.</summary>
    private static QuestCategory[] PageOf(QuestCategory category) => category == Dynamic ? EventCategories : [category];

    private static bool IsRunning(QuestCategory category) =>
        QuestsManager.GetQuestDictionary()[category].QuestLists.Exists(QuestsManager.CheckIfQuestListIsActive);

    private QuestTab TabOf(Quest quest) => QuestsManager.GetCategory(quest) switch
    {
        Achievements => quest.Type == TutorialType ? TutorialQuestsButton : AchievementsButton,
        Daily => DailyQuestsButton,
        Weekly => WeeklyQuestsButton,
        Monthly => MonthlyQuestsButton,
        _ => DynamicQuestsButton,
    };

    private void SetDefaultButtonHighlights()
    {
        if (!_areTutorialQuestsComplete && !(GetScreenParam(EventKey, false) && IsRunning(Dynamic))) OnTutorialQuestButtonSelected();
        else if (IsRunning(Dynamic)) OnDynamicQuestButtonSelected();
        else OnAchievementsButtonSelected();
    }

    private void ShowPageOf(Quest quest)
    {
        TabOf(quest).Node.GetComponent<Button>()!.Press();
        if (quest.Type == BreedingType && TabOf(quest) == AchievementsButton) OnFilterButtonSelected(_filterButtons[^1], Achievements, BreedingType);
    }

    public void OnTutorialQuestButtonSelected() => Select(TutorialQuestsButton, Achievements, ("ACTIVE", TutorialType));
    public void OnDynamicQuestButtonSelected() => Select(DynamicQuestsButton, Dynamic, ("ACTIVE", ""));
    public void OnAchievementsButtonSelected() => Select(AchievementsButton, Achievements, ("RACING", RacingType), ("BREEDING", BreedingType));
    public void OnDailyQuestButtonSelected() => Select(DailyQuestsButton, Daily, ("ACTIVE", null));
    public void OnWeeklyQuestButtonSelected() => Select(WeeklyQuestsButton, Weekly, ("ACTIVE", null));
    public void OnMonthlyQuestButtonSelected() => Select(MonthlyQuestsButton, Monthly, ("ACTIVE", null));

    /// <param name="filters">The first is chosen. One without a sub-category only names the page.</param>
    private void Select(QuestTab button, QuestCategory category, params (string Label, string? SubCategory)[] filters)
    {
        BkUtils.DeleteChildren(FilterButtonsContainer);
        _filterButtons.Clear();
        foreach (var (label, subCategory) in filters)
        {
            var filter = FilterButtonTemplate.Instantiate<QuestTab>(FilterButtonsContainer);
            filter.Label.Value = BkLoc.T(label).ToUpper();
            if (subCategory != null) filter.Node.GetComponent<Button>()!.OnClick += () => OnFilterButtonSelected(filter, category, subCategory);
            _filterButtons.Add(filter);
        }
        OnFilterButtonSelected(_filterButtons[0], category, filters[0].SubCategory ?? "");
        HighlightButton(button);
    }

    private void OnFilterButtonSelected(QuestTab chosen, QuestCategory category, string subCategory)
    {
        foreach (var filter in _filterButtons) filter.Highlight.Alpha = filter == chosen ? 1 : UnchosenFilterAlpha;
        PopulateRows(category, subCategory);
        AudioManager.Instance?.PlayTickSound();
    }

    private void HighlightButton(QuestTab chosen)
    {
        _alphaTweener?.Kill();
        foreach (var button in _activeButtons) button.Highlight.Alpha = 0;
        _alphaTweener = chosen.Highlight.AlphaTo(1, 0.35);
    }
}
