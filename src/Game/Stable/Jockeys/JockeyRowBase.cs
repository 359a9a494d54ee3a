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
        int bond = User.CurrentHorse is { } horse ? MyJockey.Bonds.GetValueOrDefault(horse) : 0;
        JockeyName.Value = MyJockey.Name.ToUpperInvariant();
        JockeyStyle.Value = $"Style: {MyJockey.ProficientStyles.Keys.First()}";
        BondWithHorse.Value = $"Bond Strength: {bond * 100 / Jockey.StrongestBond:N0}%";
        JockeyContracts.Value = $"Contracts: {MyJockey.Contracts:N0}";
    }
}
