/*
 * Shows the player's action points out of 48 and a countdown; the actions text stays as it is
 * until SetActionsLabel runs again, while each one-second tick rewrites the countdown.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The button to the next month, with the action points and a countdown.</summary>
public sealed class AdvanceButtonComponent : UIComponentBase
{
    public Text? ActionsLabel;
    public Text CountdownLabel = null!;

    private int _secondsLeft = 300;

    protected override void OnCreate()
    {
        HasOneSecondTickTimer = true;
        SetActionsLabel();
    }

    public void SetActionsLabel()
    {
        if (ActionsLabel != null) ActionsLabel.Value = $"{User.Wallet.Actions}/48";
    }

    public void SetCountdownText(string text) => CountdownLabel.Value = text;

    /// <summary>
    /// Decrements before formatting, so the first tick shows 299 seconds, not 300.
    /// </summary>
    protected override void OnOneSecondTick() => SetCountdownText(UITimeFormatter.GetString(--_secondsLeft));
}
