using Klavern.Engine;
using Klavern.Model.Online;

namespace Klavern;

/// <summary>An owner's place in a season.</summary>
public sealed class OnlineLeaderboardRow : UIComponentBase
{
    public static BkEvent<OnlineLeaderboardRow> OnRowSelected = new();

    public Graphic? BackingImg;
    public Color BackingOffColor;
    public Text Position = null!;
    public Text Name = null!;
    public Text Amount = null!;
    public Text? DiamondRanking;
    public Image? FlagIcon;
    public Node? YouMarker;
    public Node? SpinnerPlaceholder;
    public ProfilePicComponent? ProfilePic;

    public string? UserToken { get; private set; }
    public uint SeasonNumber { get; private set; }
    public LeaderboardEntry? MyLeaderboardEntry { get; private set; }

    /// <param name="offColor">For every other row of a list.</param>
    public void SetData(LeaderboardEntry entry, uint seasonNumber, bool offColor)
    {
        MyLeaderboardEntry = entry;
        SetData(entry.Position.ToDigits(), entry.Name, entry.Score.ToString("n0", BkLoc.Culture), offColor, entry.OwnerLevel, entry.FlagCode, seasonNumber, entry.UserToken);
    }

    public void SetData(string position, string name, string amount, bool offColor, uint diamondRank, string? flagCode, uint seasonNumber, string? userToken)
    {
        YouMarker?.SetActive(OnlineState.GetSeason(seasonNumber).PlayerLeaderboardEntry?.Position.ToDigits() == position);
        (UserToken, SeasonNumber) = (userToken, seasonNumber);
        DiamondRanking?.Value = diamondRank.ToDigits();
        (Position.Value, Name.Value, Amount.Value) = (position, name, amount);
        FlagIcon?.Sprite = IconManager.FlagSpriteFromCountryCode(flagCode);
        if (offColor) BackingImg?.Color = BackingOffColor;
    }

    public void SetProfilePicture(string? url)
    {
        if (ProfilePic is { IsAlive: true }) ProfilePic.Initialize(url, HidePlaceholder, HidePlaceholder);
    }

    public void HidePlaceholder() => SpinnerPlaceholder?.SetActive(false);
    public void OnRowClicked() => OnRowSelected.Raise(this);
}
