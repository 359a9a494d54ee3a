/*
 * Keeps the answers as one JSON table in a single preference, read anew for each question, so no
 * copy in memory can go stale.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>
/// NotAsked must stay first: a missing entry yields the default, 0. Answers are written as numbers,
/// so reordering would change stored ones.
/// </summary>
internal enum PermissionAnswer { NotAsked, Allow, Deny, Never }

/// <summary>What the player said to each permission, kept on the device.</summary>
internal static class PermissionAnswers
{
    private const string Preference = "system.permissions";

    public static Dictionary<string, PermissionAnswer> All =>
        PartnerCall.Parse<Dictionary<string, PermissionAnswer>>(Preferences.GetText(Preference, "{}")) ?? [];

    public static PermissionAnswer Of(string permission) => All.GetValueOrDefault(permission);

    public static void Set(string permission, PermissionAnswer answer)
    {
        var all = All;
        all[permission] = answer;
        Preferences.SetText(Preference, System.Text.Json.JsonSerializer.Serialize(all));
    }
}
