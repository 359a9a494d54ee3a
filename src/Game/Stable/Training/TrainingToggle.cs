using Klavern.Engine;

namespace Klavern;

/// <summary>The wheel of surfaces, of competitions or of exertions.</summary>
public sealed class TrainingToggle : ChoiceWheel
{
    public static BkEvent OnToggle = new();

    /// <param name="types">From top to bottom.</param>
    /// <param name="pageOffset">Where it starts, counted from the top and from 1.</param>
    public void Init(IReadOnlyList<TrainingType> types, Template pageTemplate, int pageOffset)
    {
        foreach (var type in types.Reverse()) pageTemplate.Instantiate<TrainingScroller>(Container).SetData(type);
        StartOn(types.Count - pageOffset);
    }

    public TrainingType GetSelectedTrainingType() => TypeOf(ScrollSnap.CurrentPageNode) ?? TrainingType.SURFACE_DIRT;

    public void SetSelectedTrainingType(TrainingType type)
    {
        int page = ScrollSnap.Pages.ToList().FindIndex(each => TypeOf(each) == type);
        if (page >= 0) ScrollSnap.GoToPage(page);
    }

    protected override void OnTurned() => OnToggle.RaiseFrom(this);

    private static TrainingType? TypeOf(Node? page) => page?.GetComponent<TrainingScroller>()?.MyType;
}
