using Klavern.Engine;
using Klavern.Model.Online;

namespace Klavern;

/// <summary>The screen with another player's place on the leaderboard, and his horses.</summary>
public sealed class OnlinePlayerInfoScreen : UIScreenBase
{
    private const string EntryKey = "leaderboard_entry", SeasonKey = "season_number";
    private const double SecondsBetweenCards = 0.11;

    public OnlineLeaderboardRow LeaderboardRow = null!;
    public Node HorseCards = null!;
    public Template HorseCardTemplate = null!;
    public Node Spinner = null!;

    /// <summary>The player's stable, when it has arrived but is not shown yet: the store may cover this screen meanwhile.</summary>
    private UserStable? _waiting;

    public static void Open(LeaderboardEntry entry, uint seasonNumber) =>
        UIManager.Instance.LoadScreen(Screens.Screen_OnlinePlayerInfo, new ScreenParams { [EntryKey] = entry, [SeasonKey] = seasonNumber });

    protected override void ScreenStart()
    {
        if (GetScreenParam<LeaderboardEntry>(EntryKey) is not { } entry || GetScreenParam<uint?>(SeasonKey) is not { } season) return;
        LeaderboardRow.SetData(entry, season, offColor: false);
        LeaderboardRow.SetProfilePicture(entry.ImagePath);
        Game.GetOnlinePlayerDetails(season, entry.UserToken, OnDetailsArrived, () =>
        {
            if (IsAlive) Spinner.SetActive(false);
            Game.Failure.ShowPopup();
        });
    }

    protected override void OnEnabled()
    {
        if (_waiting != null) StartRoutine(PopulateHorses(_waiting));
    }

    private void OnDetailsArrived(string token)
    {
        _waiting = BorrowedStables.Stables[token];
        if (IsActiveAndEnabled) StartRoutine(PopulateHorses(_waiting));
    }

    private IEnumerator<Wait?> PopulateHorses(UserStable stable)
    {
        _waiting = null;
        var painting = TextureManager.Instance.PaintCoats(stable.LivingHorses);
        while (!painting.IsCompleted) yield return null;
        foreach (var (i, horse) in stable.LivingHorses.Index())
        {
            var card = HorseCardTemplate.Instantiate<OnlinePlayerHorseCard>(HorseCards);
            card.SetData(horse);
            BkUtils.PunchScale(card.Node, i * SecondsBetweenCards);
        }
        Spinner.SetActive(false);
    }
}
