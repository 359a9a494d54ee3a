/*
 * Fills a ring while the finger rests on the player's id and opens a support mail once it is full;
 * lifting the finger earlier stops the fill and empties the ring.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Holding the player's id for a second writes it to our support.</summary>
public sealed partial class PopupOptions
{
    private const string OldUserId = "OldUserId";

    public Image RadialFiller = null!;

    private bool _isHeld;
    private Tween? _fill;

    public void OnUserIdFingerDown()
    {
        // The flag stays set after the mail has opened, until the finger lifts, so one hold
        // reports once.
        if (_isHeld) return;
        _isHeld = true;
        _fill?.Kill();
        _fill = RadialFiller.FillTo(1, 1).Ease(Ease.Linear).OnEnd(ReportIdentity);
    }

    public void OnUserIdFingerUp()
    {
        _isHeld = false;
        _fill?.Kill();
        RadialFiller.FillAmount = 0;
    }

    private void ReportIdentity()
    {
        RadialFiller.FillAmount = 0;
        string text = "Current user Id: " + AWSManager.Instance.GetCognitoId();
        // The older id is added only if one is stored.
        if (Preferences.Has(OldUserId)) text += "\nOld user id: " + Preferences.GetText(OldUserId);
        AudioManager.Instance?.PlayButtonSound();
        BkNativeUtils.Email("[Klavern Turf Support] User Id Request", text);
    }
}
