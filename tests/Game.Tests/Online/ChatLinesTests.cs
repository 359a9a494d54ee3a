/*
 * Checks how a chat channel's raw history becomes the lines a player sees, and how blocked players
 * are remembered. The tests fill History with key and value pairs as messages carry them, then
 * read the result of ChatMessageDictionary, given the reported ids and the player's own signature.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class ChatLinesTests
{
    [Fact]
    public void ReportedLinesAndBlockedPlayersAreLeftOutButEveryArrivalIsAnnounced()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        var channel = new ChatChannel("lobby_1");
        // The ids are out of order on purpose: the lines come out as 7, 3, 6, in the order they
        // were added.
        channel.History[7] = new() { ["UserSig"] = "me", ["StableName"] = "Mine", ["HorseName"] = "Ash", ["HorseGrade"] = "AA", ["chat-joined"] = "" };
        // "ME" is not "me", so this line belongs to somebody else. Without a horse's name the
        // grade is left out too.
        channel.History[3] = new() { ["UserSig"] = "ME", ["StableName"] = "Other", ["HorseGrade"] = "B", ["msg"] = "hello" };
        channel.History[4] = new() { ["UserSig"] = "me", ["msg"] = "reported" };
        channel.History[5] = new() { ["UserSig"] = "Rude", ["chat-joined"] = "" };
        channel.History[6] = [];
        List<string> arrivals = [];
        ChatChannel.OnNewUserJoined += arrivals.Add;
        BkProfanityFilter.AddUserToBlockedDictionary("rUDE");

        var lines = channel.ChatMessageDictionary(new HashSet<int> { 4 }, "me").Values;

        Assert.Equal([(7, "Mine (AA - Ash)", true), (3, "Other", false), (6, "", false)], lines.Select(line => (line.Id, line.Username, line.IsUser)));
        // Rude is blocked despite the different case and gets no line, yet his arrival is
        // announced.
        Assert.Equal(["me", "Rude"], arrivals);
    }

    [Fact]
    public void ARivalsPhraseIsLookedUpButWhatAPlayerTypesNeverIs()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        var channel = new ChatChannel("lobby_1");
        // The mere presence of "chat-phrase" makes the message a key to look up; its value is
        // empty here.
        channel.History[1] = new() { ["msg"] = "chat_rival_hello1", ["chat-phrase"] = "" };
        channel.History[2] = new() { ["msg"] = "chat_rival_hello1" };

        var lines = channel.ChatMessageDictionary(new HashSet<int>(), "me").Values;

        Assert.Equal(["Good luck, everyone!", "chat_rival_hello1"], lines.Select(line => line.Message));
    }

    [Fact]
    public void TheBlockListOutlivesTheGameUntilAllAreUnblocked()
    {
        using var run = new GameRun("player=rich");
        string file = DataFolder.PathOf("blocked-players");
        // Mixed line ends, an empty line and a name twice in different case: this must load as ann
        // and bob.
        File.WriteAllText(file, "Ann\r\n\rann\nBob");
        run.Play();
        BkProfanityFilter.AddUserToBlockedDictionary("Cy");
        Assert.Equal("ann\nbob\ncy\n", File.ReadAllText(file));

        run.Restart();
        run.Play();
        Assert.Equal((3, true), (BkProfanityFilter.NumBlockedUsers, BkProfanityFilter.IsUserBlocked("CY")));
        BkProfanityFilter.UnblockAllPlayers();
        Assert.Equal((0, false), (BkProfanityFilter.NumBlockedUsers, File.Exists(file)));
    }
}
