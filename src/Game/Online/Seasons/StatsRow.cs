using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>The row of one stable on a board of the statistics.</summary>
public sealed class StatsRow : UIComponentBase
{
    /// <summary>A board with so many decimal places holds race times.</summary>
    private const uint RaceTimePlaces = 3;

    public Text RankText = null!;
    public Text PlayerName = null!;
    public Text HorseName = null!;
    public Text StatValue = null!;
    public Text SeasonValue = null!;
    public ProfilePicComponent ProfilePic = null!;
    public Image FlagIcon = null!;

    public void SetData(int rank, LeaderboardRow row, uint decimalPlaces)
    {
        RankText.Value = rank.ToGrouped();
        PlayerName.Value = row.Name;
        StatValue.Value = decimalPlaces == RaceTimePlaces
            ? UIUtils.GetRaceTimeString((float)row.Value)
            : row.Value.ToString("N" + decimalPlaces.ToDigits(), BkLoc.Culture);
        HorseName.Value = row.Horse?.Name ?? "";
        HorseName.Node.SetActive(row.Horse != null);
        SeasonValue.Node.SetActive(row.SeasonNumber != null);
        if (row.SeasonNumber is { } season) SeasonValue.Value = SeasonTexts.Name(season);
        FlagIcon.Sprite = IconManager.FlagSpriteFromCountryCode(SeasonTexts.KnownFlag(row.FlagCode));
        ProfilePic.Initialize(row.ImagePath);
    }
}
