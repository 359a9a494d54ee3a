using Klavern.Engine;
using Klavern.Model.Online;

namespace Klavern;

/// <summary>The row of one stable on a season's leaderboard. A layout shows as much of it as it likes.</summary>
public sealed class OnlineLeaderboardRow : UIComponentBase
{
    private const string OffStyle = "board-row-off", OwnStyle = "board-row-you";

    public static BkEvent<OnlineLeaderboardRow> OnRowSelected = new();

    public Text Name = null!;
    public Panel? BackingImg;
    public Text? Position;
    public Text? Amount;
    public OwnerLevelComponent? DiamondRanking;
    public Image? FlagIcon;
    public SilkStripes? YouMarker;
    public Node? SpinnerPlaceholder;
    public ProfilePicComponent? ProfilePic;

    public LeaderboardEntry? MyLeaderboardEntry { get; private set; }
    public uint SeasonNumber { get; private set; }
    public bool IsOwn { get; private set; }

    public void SetData(LeaderboardEntry entry, uint seasonNumber, bool offColor)
    {
        (MyLeaderboardEntry, SeasonNumber) = (entry, seasonNumber);
        IsOwn = OnlineState.GetSeason(seasonNumber).PlayerLeaderboardEntry?.Position == entry.Position;
        YouMarker?.Node.SetActive(IsOwn);
        if (IsOwn) YouMarker?.SetColors(User.Game.Colors);
        DiamondRanking?.SetLevel(entry.OwnerLevel);
        Position?.Value = entry.Position.ToGrouped();
        Name.Value = entry.Name;
        Amount?.Value = entry.Score.ToGrouped();
        FlagIcon?.Sprite = IconManager.FlagSpriteFromCountryCode(SeasonTexts.KnownFlag(entry.FlagCode));
        if (IsOwn || offColor) BackingImg?.Style = IsOwn ? OwnStyle : OffStyle;
    }

    public void SetProfilePicture(string? url)
    {
        if (IsAlive) ProfilePic?.Initialize(url == null ? null : SilkPictures.ToShow(url, IsOwn ? User.Game.Colors : null), HidePlaceholder, HidePlaceholder);
    }

    public void HidePlaceholder() => SpinnerPlaceholder?.SetActive(false);

    public void OnRowClicked() => OnRowSelected.RaiseFrom(this);
}
