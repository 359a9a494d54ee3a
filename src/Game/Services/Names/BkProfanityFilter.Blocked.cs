using System.Text;
using Klavern.Engine;

namespace Klavern;

/// <summary>The block list: the players whose chat lines this device does not show, by signature.</summary>
public sealed partial class BkProfanityFilter
{
    private List<string> _blockedUsers = [];

    public static int NumBlockedUsers => Instance._blockedUsers.Count;

    private static string BlockedPlayersFile => DataFolder.PathOf("blocked-players");

    public override void Init()
    {
        base.Init();
        _blockedUsers = GetLocalListOfBlockedUsers();
    }

    public static List<string> GetLocalListOfBlockedUsers() => File.Exists(BlockedPlayersFile)
        ? [.. File.ReadLines(BlockedPlayersFile).Where(line => line.Length > 0).Select(line => line.ToLowerInvariant()).Distinct()]
        : [];

    public static bool IsUserBlocked(string userId) => Instance._blockedUsers.Contains(userId.ToLowerInvariant());

    public static void AddUserToBlockedDictionary(string user)
    {
        if (!IsUserBlocked(user)) Instance._blockedUsers.Add(user.ToLowerInvariant());
        WriteBlockedUsers();
    }

    public static void RemoveUserFromBlockedDictionary(string user)
    {
        Instance._blockedUsers.Remove(user.ToLowerInvariant());
        WriteBlockedUsers();
    }

    public static void UnblockAllPlayers()
    {
        if (File.Exists(BlockedPlayersFile)) File.Delete(BlockedPlayersFile);
        Instance._blockedUsers.Clear();
    }

    /// <summary>Returns the word as it is. A word list on the device would be asked here, but there is none: the service does the checking.</summary>
    public static string GetCensoredWord(string word) => word;

    public static string CensorWord(string word) => word.Length == 0 ? "" : word[..1].PadRight(word.Length, '*');

    private static void WriteBlockedUsers() =>
        DataFolder.Replace(BlockedPlayersFile, Encoding.UTF8.GetBytes(string.Concat(Instance._blockedUsers.Select(user => user + "\n"))));
}
