using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The foot of the sponsor's card and of his film's end.</summary>
public sealed class SponsorPlate : Component
{
    public Node SmallPrint = null!;

    private SponsorView View => Node.GetComponentInParent<SponsorView>()!;

    /// <summary>There is no page to open: the sponsor says here who he is.</summary>
    public void Follow()
    {
        SmallPrint.SetActive(true);
        View.Follow();
    }

    public void Leave() => View.Close();
}
