/*
 * Shows one row for each stored permission answer, and a placeholder when there are none. The rows
 * are built once, on creation, and each toggle writes its change straight back through
 * PermissionAnswers.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The system's page for this game, where a permission is granted after all or taken back.</summary>
public sealed class AppSettingsView : SystemView
{
    public Node Rows = null!, Nothing = null!;
    public Template PermissionRow = null!;

    protected override void OnCreate()
    {
        var answers = PermissionAnswers.All;
        Nothing.SetActive(answers.Count == 0);
        foreach (var (permission, answer) in answers)
        {
            var row = PermissionRow.Instantiate(Rows);
            row.GetComponentInChildren<Text>()!.Value = AndroidPermissions.InWords(permission);
            var toggle = row.GetComponentInChildren<Toggle>()!;
            // Never looks the same as Deny here. It stays stored until the toggle is moved;
            // switching on and off again leaves Deny, so the game may ask once more.
            toggle.SetSilently(answer == PermissionAnswer.Allow);
            toggle.OnChange += isOn => PermissionAnswers.Set(permission, isOn ? PermissionAnswer.Allow : PermissionAnswer.Deny);
        }
    }
}
