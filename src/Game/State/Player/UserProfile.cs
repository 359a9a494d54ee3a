using Klavern.Engine;
using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern;

/// <summary>The online profile: how the player stands in online play, and how others see him.</summary>
public sealed class UserProfile
{
    private const string NewSeasonPreference = "IsEnteringNewSeason";

    private bool? _isG1Qualified;

    public UserProfile()
    {
        ServerCache.OnOnlineActivityUpdate += OnOnlineActivityUpdate;
        ServerCache.OnOnlineProfileUpdate += OnOnlineProfileUpdate;
        ServerCache.OnLogbookUpdate += OnLogbookUpdate;
    }

    public uint OwnerLevel { get; private set; }
    public string? UserName { get; private set; }
    public string? FlagCode { get; private set; }
    public string? PictureURL { get; private set; }

    public bool IsGIQualified => _isG1Qualified ?? false;

    /// <summary>Whether the player has just qualified for the top races. Whoever tells him clears it.</summary>
    public bool HasNewG1Ticket { get; set; }

    /// <summary>The player's points and awards of the season; null until the server has sent them.</summary>
    public SeasonProgress? SeasonProgress { get; private set; }
    public SeasonLog? LastParticipatedSeason { get; private set; }

    /// <summary>Whether the player has not seen yet how the last season ended. It stays true over restarts.</summary>
    public bool IsEnteringNewSeason => Preferences.Has(NewSeasonPreference);

    public void ClearNewSeasonFlag() => Preferences.Delete(NewSeasonPreference);

    private void OnOnlineActivityUpdate(OnlineActivity? record)
    {
        if (record == null) return;
        OwnerLevel = record.OwnerLevel;
        // News until a screen has told them, whatever else the server sends meanwhile.
        if (_isG1Qualified is { } wasQualified) HasNewG1Ticket = record.IsGIQualified && (HasNewG1Ticket || !wasQualified);
        if (_isG1Qualified == false && record.IsGIQualified) AnalyticsCollector.HasNewSeasonTicket = true;
        _isG1Qualified = record.IsGIQualified;
        if (record.IsEnteringNewSeason) Preferences.SetText(NewSeasonPreference, NewSeasonPreference);
        SeasonProgress = record.SeasonProgress == null ? new SeasonProgress() : new SeasonProgress(record.SeasonProgress);
    }

    private void OnOnlineProfileUpdate(OnlineProfile? record)
    {
        if (record != null) (UserName, FlagCode, PictureURL) = (record.UserName, record.FlagCode, record.PictureURL);
    }

    private void OnLogbookUpdate(Logbook? record)
    {
        if (record != null) LastParticipatedSeason = record.LoggedSeasons?.Values.LastOrDefault();
    }
}
