using Klavern.Engine;

namespace Klavern;

/// <summary>A bar with one tab for each page of a carousel: a tab turns to its page, and a swipe chooses the tab.</summary>
public sealed class PageTabs : Component
{
    public Carousel Pages = null!;

    private List<Toggle> _tabs = [];

    protected override void OnFirstFrame()
    {
        _tabs = Node.GetComponentsInChildren<Toggle>();
        ShowPage(Pages.CurrentPage);
        foreach (var tab in _tabs) tab.OnChange += OnTabChanged;
        Pages.OnPage += ShowPage;
    }

    private void ShowPage(int page) => _tabs[page].IsOn = true;

    private void OnTabChanged(bool isOn)
    {
        if (isOn) Pages.GoToPage(_tabs.FindIndex(tab => tab.IsOn));
    }
}
