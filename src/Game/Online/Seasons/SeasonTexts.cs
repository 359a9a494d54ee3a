using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern;

/// <summary>Formats a season's names and times for all its views.</summary>
public static class SeasonTexts
{
    private const string DefaultFlag = "US";

    public static LocalizedString Name(uint seasonNumber) => BkLoc.T("seasonLabel", new BkLocHash("number", seasonNumber.ToDigits()));

    /// <summary>Hour and minute on the player's clock.</summary>
    public static string TimeOfDay(BkDateTime time) => time.ToLocalTime().ToString("t", BkLoc.Culture).Replace('\u202F', ' ');

    /// <summary>The result of a season in a word; null for one that this version of the game does not know.</summary>
    public static LocalizedString? Progression(SeasonLog log) => log.ProgressionResult switch
    {
        SeasonProgressionResult.PROMOTED => BkLoc.T("Promoted").ToUpper(),
        SeasonProgressionResult.MAINTAINED or SeasonProgressionResult.MAINTAINEDMAX => BkLoc.T("Maintained").ToUpper(),
        SeasonProgressionResult.DEMOTED => BkLoc.T("Demoted").ToUpper(),
        _ => null,
    };

    /// <summary>What the result of the last season means for the next one.</summary>
    public static LocalizedString? MeaningOf(SeasonLog log) => log.ProgressionResult switch
    {
        SeasonProgressionResult.PROMOTED => NewLevel(log.LevelDuringSeason + 1),
        SeasonProgressionResult.MAINTAINED or SeasonProgressionResult.MAINTAINEDMAX => BkLoc.T("season-after-same"),
        SeasonProgressionResult.DEMOTED => NewLevel(log.LevelDuringSeason - 1),
        _ => null,
    };

    private static LocalizedString NewLevel(uint level) => BkLoc.T("season-new-level", new BkLocHash("level", level.ToDigits()));

    public static LocalizationKey TitleOf(Gift award) => new(award.Title ?? "", new BkLocHash("countDisplay", (award.Count ?? 1).ToGrouped()));

    /// <summary>The code itself where the game has that flag, else the default one.</summary>
    public static string KnownFlag(string? code) => code != null && GameData.GetFlagSprites().Contains(code.ToLowerInvariant()) ? code : DefaultFlag;
}
