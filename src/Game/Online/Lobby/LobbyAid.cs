using Klavern.Engine;
using Klavern.Model.Online;

namespace Klavern;

/// <summary>Lets scripts open the entry form of the race that is open, and look at the gate and the chat.</summary>
public sealed class LobbyAid : PilotAid
{
    public override Dictionary<string, Func<string, string?>> Settings => new() { ["entry-form"] = _ => OpenEntryForm() };

    public override Dictionary<string, Func<string, string?>> Checks => new()
    {
        ["fee-and-purse"] = wanted => World.FindAll<HorsePicker>()
            .Select(form => $"{form.EntryCostLabel.Value}/{form.CardDetails.PurseLabel.Value}").FirstOrDefault()
            is var shown && shown == wanted ? null : "the form shows " + shown,
        ["versus-points"] = wanted => Count(wanted, (int)User.Wallet.VersusPoints),
        ["gate-horses"] = wanted => Count(wanted, World.FindAll<PreRaceHorseController>().Count(stall => stall.IsReal)),
        ["gate-camera-on-row"] = row => World.FindAll<OnlinePreRacePresentationHelper>().Single().CameraTarget?.Parent
            == World.FindAll<OnlineHorseRow>().ElementAt(BkUtils.SafeParseInt(row) - 1).MyHorse?.Model?.Node ? null : "the camera looks at another horse",
        ["gate-caption"] = wanted => Caption(World.FindAll<RaceCountdownPane>().Single()) is var caption && caption == wanted ? null : $"it says \"{caption}\"",
        ["owner-pictures"] = wanted => Count(wanted, World.FindAll<OnlinePlayerIndicator>().Count(picture => picture.Node.ActiveInHierarchy)),
        ["chat-failures"] = wanted => Count(wanted, World.FindAll<PhotonChatComponent>().Single().Failures),
        ["chat-panes"] = wanted => Count(wanted, World.FindAll<PhotonChatComponent>().Count),
    };

    private static string? Caption(RaceCountdownPane pane) => pane.SelectedHorseContainer.Alpha switch
    {
        0 => "none",
        1 => $"{pane.SelectedHorseName.Value}, {pane.SelectedStableName.Value}",
        _ => null,
    };

    private static string? Count(string wanted, int found) => found.ToDigits() == wanted ? null : $"there are {found}";

    private static string? OpenEntryForm()
    {
        if (OnlineState.CurrentSeason?.Lobbies.FirstOrDefault(lobby => lobby.State == LobbyStates.Opened) is not { } open) return "no race is open";
        OnlineEnterRaceScreen.Open(open);
        return null;
    }
}
