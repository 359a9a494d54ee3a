/*
 * Lets the player type a new name for the current horse, cleaning it on each change. Confirming
 * runs the profanity check, whose callback Rename sends the name to the server, and success closes
 * the popup. Both answers arrive later, so each first checks that the popup is still alive.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The popup that renames the current horse. However it is closed, the player is back in the stable.</summary>
public sealed class PopupChangeHorseName : UIPopupBase
{
    private const double WarningSeconds = 4;

    public InputField HorseNameInput = null!;
    public Node InputWarning = null!;

    private string _horseId = "", _oldHorseName = "";
    private Routine? _warning;
    private bool _isChecking;

    public static void Open() => PopupLoader.LoadPopup(Popups.PopupChangeHorseName);

    protected override void PopupStart()
    {
        InputWarning.SetActive(false);
        if (User.CurrentHorse is { } horse) (_horseId, _oldHorseName) = (horse.ID, horse.Name);
        HorseNameInput.Value = _oldHorseName;
        // Set as the close callback, so it also runs when nothing was renamed.
        OnCloseCallback = new BkAction(() => UIUtils.ReturnToMainMenu());
    }

    public void OnInputValueChanged(string name)
    {
        // Cleaning may alter the name through the ref, and the field then gets the altered text.
        if (!UIUtils.CleanTypedName(ref name)) ShowWarning();
        HorseNameInput.Value = name;
    }

    public void OnConfirmButtonPressed()
    {
        string name = HorseNameInput.Value;
        if (name == _oldHorseName) ClosePopup();
        else if (name.Length == 0) PopupLoader.LoadGenericPop("INVALID", "INVALIDHORSENAME", new PopupButtonData("OKAY"));
        else if (!_isChecking)
        {
            // Blocks further confirms until Rename runs, so repeated taps start one check.
            _isChecking = true;
            BkProfanityFilter.ApiProfanityCheck(name, Rename, isUserName: false);
        }
    }

    private void Rename(string name)
    {
        // Closing the popup during the check drops the rename.
        if (!IsAlive) return;
        _isChecking = false;
        HorseNameInput.Value = name;
        // The call takes name and colors together, so the present colors are passed along
        // unchanged.
        Game.SetTeamColors(_horseId, name, User.Game.Colors, onSuccess: CloseIfOpen);
    }

    private void CloseIfOpen()
    {
        if (IsAlive) ClosePopup();
    }

    private void ShowWarning()
    {
        InputWarning.SetActive(true);
        HorseNameInput.IsBad = true;
        // Restarts the wait, so the warning stays for 4 seconds after the latest bad input.
        _warning?.Stop();
        _warning = CallAfter(WarningSeconds, () =>
        {
            InputWarning.SetActive(false);
            HorseNameInput.IsBad = false;
        });
    }
}
