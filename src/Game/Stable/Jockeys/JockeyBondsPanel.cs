/*
 * Fills a popup with one row per bond of the jockey passed to Open. A jockey without bonds gets a
 * plain message instead, and the panel closes itself.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The popup that lists a jockey's bonds with horses.</summary>
public sealed class JockeyBondsPanel : UIPopupBase
{
    private const string JockeyKey = "jockey";

    public Template BondsTemplate = null!;
    public Node BondsContainer = null!;

    public static void Open(Jockey jockey) =>
        PopupLoader.LoadUnlistedPopup("Prefabs/Components/Jockeys/JockeyBondsPanel", new ScreenParams { [JockeyKey] = jockey });

    protected override void PopupStart()
    {
        if (GetScreenParam<Jockey>(JockeyKey) is not { } jockey)
        {
            Logger.Error("Incorrect screen params for Jockey Bonds Panel!");
            return;
        }
        // Clears whatever rows the container already holds, so that only this jockey's bonds are
        // listed.
        BkUtils.DeleteChildren(BondsContainer);
        foreach (var (horse, level) in jockey.Bonds) BondsTemplate.Instantiate<BondsComponent>(BondsContainer).Init(horse, level);
        if (jockey.Bonds.Count > 0) return;
        // Hides the empty panel before it closes and the message opens.
        Node.SetActive(false);
        ClosePopup();
        PopupLoader.LoadGenericPop("No Bonds!", "This jockey has not bonded with any horses.", new PopupButtonData("OKAY"));
    }
}
