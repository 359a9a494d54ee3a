using Klavern.Engine;

namespace Klavern;

/// <summary>The row of one entrant on the odds board.</summary>
public sealed class PreRaceOddsRow : Component
{
    public Text HorseName = null!;
    public Text StableName = null!;
    public Text HorseOdds = null!;
    public Node YouBackground = null!;
    public Node FavoriteGroup = null!;
    public JockeySilkColorComponent JockeySilkColorSwatch = null!;
    public JerseyImage Jersey = null!;

    /// <summary>The row's background. Its style gives the texts their colour: the player's row is light, on a dark board.</summary>
    public Panel Ground = null!;

    public void Init(RegistrationData entrant, string odds, bool isFavorite)
    {
        HorseName.Value = new LocalizedString(entrant.Horse.Name.ToUpperInvariant());
        StableName.Value = string.IsNullOrEmpty(entrant.UserName) ? BkLoc.T("yourStable") : entrant.UserName;
        HorseOdds.Value = odds;
        YouBackground.SetActive(entrant.IsUser);
        if (entrant.IsUser) (Ground.Style, Ground.State) = ("row", "you");
        JockeySilkColorSwatch.SetData(entrant.Horse, entrant.PostPosition);
        Jersey.SetColors(entrant.Colors);
        FavoriteGroup.SetActive(isFavorite);
    }
}
