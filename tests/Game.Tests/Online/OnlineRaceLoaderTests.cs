/*
 * Checks how entering an online race fails. The service refuses the join with one message after
 * another, and TryRaceLoad must call its failure callback and show a single popup with the fitting
 * text.
 */
using Klavern.Engine;
using Klavern.Model.Online;

namespace Klavern.Tests;

public sealed class OnlineRaceLoaderTests
{
    [Fact]
    public void EveryRefusalHasItsTextTellsTheCallerAndLeavesNoRacePending()
    {
        using var run = new GameRun("player=online veteran", "calendar=2030-03-13T12:01:00Z");
        run.Play();
        run.Until(() => User.Profile.SeasonProgress != null);
        var lobby = OnlineState.CurrentSeason!.Lobbies.First(each => each.State == LobbyStates.Opened);
        run.Services.Change("answers.join-lobby.errorType", "INVALID_REQUEST");

        // NoLobby is the case without a text of its own: the popup then shows the text of the
        // error type.
        foreach (var (message, text) in new[]
        {
            ("HorseNotExpert", "popupOnlineNotQualifiedHorse"), ("UserLevelTooLow", "popupOnlineNotQualifiedUser"),
            ("UserCannotAfford", "popupOnlineCannotAfford"), ("LobbyNotOpen", "popupOnlineRaceNotReady"), ("NoLobby", "INVALID_REQUEST"),
        })
        {
            // A popup left from the round before would make two, and Assert.Single would fail.
            PopupLoader.CloseAllPopups();
            run.Services.Change("answers.join-lobby.errorMessage", message);
            bool hasFailed = false;
            OnlineRaceLoader.TryRaceLoad(lobby, User.Stable.HorsesByID["2"], () => hasFailed = true);
            run.Until(() => hasFailed);
            run.Pass(0.1);
            Assert.Equal(BkLoc.T(text).Text, Assert.Single(World.FindAll<PopupGeneric>()).Body.Value);
        }
        // A lobby id left in the preferences would count as a race still to be resumed.
        Assert.False(Preferences.Has("PendingOnlineLobbyId"));
    }
}
