/*
 * Keeps a jockey and writes his details into the row's labels. SetData must come first, since
 * RefreshData reads the jockey that it stores; after that, RefreshData can renew the texts without
 * touching the selection or the face.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Base of a jockey's rows: face, name, style, contracts and the bond with the current horse.</summary>
public abstract class JockeyRowBase : Component
{
    public Image JockeyFace = null!;
    public Text JockeyName = null!;
    public Text JockeyStyle = null!;
    public Text JockeyContracts = null!;
    public Text BondWithHorse = null!;
    public Node SelectedImage = null!;

    public Jockey MyJockey { get; private set; } = null!;

    public void SetData(Jockey jockey, Sprite? face)
    {
        MyJockey = jockey;
        SetState(isSelected: false);
        RefreshData();
        JockeyFace.Sprite = face;
    }

    public virtual void SetState(bool isSelected)
    {
        SelectedImage.SetActive(isSelected);
        if (isSelected) BkUtils.PunchScale(SelectedImage);
    }

    public void RefreshData()
    {
        // No current horse, or one without a bond, counts as a bond of zero.
        int bond = User.CurrentHorse is { } horse ? MyJockey.Bonds.GetValueOrDefault(horse) : 0;
        JockeyName.Value = MyJockey.Name.ToUpperInvariant();
        // Only the first of the jockey's proficient styles is named.
        JockeyStyle.Value = BkLoc.T("jockey-style", new BkLocHash("style", BkLoc.T(MyJockey.ProficientStyles.Keys.First().ToString()).ToUpper()));
        // Multiplies before dividing to keep the fraction: half the strongest bond gives 50.
        BondWithHorse.Value = BkLoc.T("jockey-bond", new BkLocHash("percent", (bond * 100 / Jockey.StrongestBond).ToString("N0", BkLoc.Culture)));
        JockeyContracts.Value = BkLoc.T("jockey-contracts", new BkLocHash("count", MyJockey.Contracts.ToString("N0", BkLoc.Culture)));
    }
}
