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

    public static void Open(LeaderboardEntry entry, uint seasonNumber) =>
        UIManager.Instance.LoadScreen(Screens.Screen_OnlinePlayerInfo, new ScreenParams { [EntryKey] = entry, [SeasonKey] = seasonNumber });

    protected override void ScreenStart()
    {
        if (GetScreenParam<LeaderboardEntry>(EntryKey) is not { } entry || GetScreenParam<uint?>(SeasonKey) is not { } season) return;
        LeaderboardRow.SetData(entry, season, offColor: false);
        LeaderboardRow.SetProfilePicture(entry.ImagePath);
        Game.GetOnlinePlayerDetails(season, entry.UserToken, token => StartRoutine(PopulateHorses(BorrowedStables.Stables[token])), () =>
        {
            if (IsAlive) Spinner.SetActive(false);
            Game.Failure.ShowPopup();
        });
    }

    private IEnumerator<Wait?> PopulateHorses(UserStable stable)
    {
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
