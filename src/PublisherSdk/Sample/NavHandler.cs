using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>Switches between the sample scene's sections. A section's button and its panel have the same name.</summary>
public sealed class NavHandler : Component
{
    public enum Section { Init, EventTracking, CustomerSupport, Ads, Purchasing, AndroidPermissions, Notifications, Resources, Other }

    public Node Nav = null!, ContentContainer = null!;

    /// <summary>The player has an id: the sections open, and none is chosen yet.</summary>
    public void SetNavReadyState() => Show(null);

    public void Open(Section section) => Show(section.ToString());

    protected override void OnFirstFrame()
    {
        Open(Section.Init);
        foreach (var button in Nav.Children) button.GetComponent<Button>()!.Usable = false;
    }

    private void Show(string? section)
    {
        foreach (var button in Nav.Children) button.GetComponent<Button>()!.Usable = button.Name != section;
        foreach (var panel in ContentContainer.Children) panel.SetActive(panel.Name == section);
    }
}
