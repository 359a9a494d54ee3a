/*
 * Shows the stored settings on toggles and writes each change straight back, so there is no
 * separate confirm step. UpdateUI reads all the values anew, at the start and on each language
 * change. The toggle handlers store through Set first and then apply what has to take effect at
 * once. The language is compared with the one at opening when the popup is destroyed, and only a
 * difference goes to the server.
 */
using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>The options popup: the player's settings, language, accounts and the way to our support.</summary>
public sealed partial class PopupOptions : UIPopupBase
{
    public Text UserIDLabel = null!;
    public Text AppVersionLabel = null!;
    public LanguageSelectToggle LanguageSelectToggle = null!;
    public Toggle MusicToggle = null!;
    public Toggle SoundEffectsToggle = null!;
    public Toggle NotificationsToggle = null!;
    public Toggle BatterySaverToggle = null!;
    public Toggle SkipTrainingToggle = null!;
    public Toggle ReduceTexturesToggle = null!;
    public Node CreditsInfoBubble = null!;
    public Node EmojiButton = null!;

    /// <summary>The language when the popup opened. Null when the popup is closed before its first frame.</summary>
    private int? _languageAtOpening;

    protected override void PopupStart()
    {
        // Must be paired with the removal in OnPopupDestroyed, or a later language change would
        // call UpdateUI on a destroyed popup.
        BkLoc.OnLanguageChanged += UpdateUI;
        CreditsInfoBubble.SetActive(false);
        // Without a link the button would have nothing to open.
        EmojiButton.SetActive(BuildSettings.Current.EmojiAttributionLink.Length > 0);
        RadialFiller.FillAmount = 0;
        UpdateUI();
        // The picker sets this index in its own OnCreate, which must have run by now; before that
        // it is 0 whatever the language.
        _languageAtOpening = LanguageSelectToggle.CurrentLanguageIndex;
    }

    /// <summary>Tells the server of a new language, in which it then writes to the player, too. When the game ends, the next start tells it.</summary>
    protected override void OnPopupDestroyed()
    {
        // Comes before the early returns below, so the handler is removed on those paths, too.
        BkLoc.OnLanguageChanged -= UpdateUI;
        if (!UIManager.Exists) return;
        StopWaitingForAccounts();
        // Compares just the two end points: stepping away and back to the first language sends
        // nothing.
        if (_languageAtOpening == null || LanguageSelectToggle.CurrentLanguageIndex == _languageAtOpening) return;
        Game.SetDemographics(new() { [Model.DemographicKeys.Language] = BkLoc.CurLanguage.ToString() }, () => UIUtils.ReturnToMainMenu());
    }

    private void UpdateUI()
    {
        // The id can be null, in which case the label is filled with an empty one.
        UserIDLabel.Value = BkLoc.T("playerId", new BkLocHash("id", AWSManager.Instance.GetCognitoId() ?? ""));
        AppVersionLabel.Value = CurrentBundleVersion.Text;
        // Music, effects and notifications are stored as "disable" flags, so these three are
        // negated. With nothing stored, IsOn gives false for them and the toggle shows on; the
        // battery saver defaults to 1 and shows on as well.
        MusicToggle.SetSilently(!PlayerSettings.IsOn(PlayerSettings.DisableMusic));
        SoundEffectsToggle.SetSilently(!PlayerSettings.IsOn(PlayerSettings.DisableSFX));
        NotificationsToggle.SetSilently(!PlayerSettings.IsOn(PlayerSettings.DisableNotifs));
        BatterySaverToggle.SetSilently(PlayerSettings.IsOn(PlayerSettings.BatterySaverMode));
        SkipTrainingToggle.SetSilently(PlayerSettings.IsOn(PlayerSettings.SkipTraining));
        ReduceTexturesToggle.SetSilently(PlayerSettings.IsOn(PlayerSettings.ReduceTextures));
        ShowAccountButtons();
    }

    public void ToggleMusic(bool isOn)
    {
        Set(PlayerSettings.DisableMusic, !isOn);
        if (isOn) AudioManager.Instance?.PlayBackgroundMusic();
        else
        {
            // Either of the two kinds of music may be playing, depending on the home the player
            // came from, so both are stopped.
            AudioManager.Instance?.StopBackgroundMusic();
            AudioManager.Instance?.StopZavOrMusic();
        }
    }

    /// <summary>Turns the sound effects on or off, and stops those that play: a loop would go on for good.</summary>
    public void ToggleSoundEffects(bool isOn)
    {
        Set(PlayerSettings.DisableSFX, !isOn);
        if (!isOn) AudioManager.Instance?.StopAllSoundEffects();
    }

    public void ToggleNotifications(bool isOn)
    {
        Set(PlayerSettings.DisableNotifs, !isOn);
        if (!isOn) NotificationManager.CancelAllNotifications();
    }

    public void ToggleBattery(bool isOn)
    {
        Set(PlayerSettings.BatterySaverMode, isOn);
        BkUtils.SetupBatterySaver();
        UIManager.Instance.FitEngineTexture();
    }

    public void ToggleSkipTraining(bool isOn) => Set(PlayerSettings.SkipTraining, isOn);

    public void ToggleReduceTextures(bool isOn)
    {
        Set(PlayerSettings.ReduceTextures, isOn);
        // Reads the setting back from the preferences, so it has to follow Set: on gives 3 skipped
        // levels, off gives 0.
        PlayerSettings.ApplyTextureSize();
    }

    /// <summary>Stores a setting, then plays the tick: effects that were just switched off stay silent.</summary>
    private static void Set(string setting, bool isOn)
    {
        PlayerSettings.Set(setting, isOn);
        AudioManager.Instance?.PlayTickSound();
    }

    public void OpenCustomerSupport()
    {
        var sdk = VantorelSDK.Instance;
        // Showing is tried only after preparing has succeeded; the "2" in the first message tells
        // which of the two steps failed.
        if (!sdk.PrepareCustomerSupport()) PopupLoader.LoadGenericPop("ERROR", "Customer Support won't work 2", new PopupButtonData("OKAY"));
        else if (!sdk.ShowCustomerSupport()) PopupLoader.LoadGenericPop("ERROR", "Customer Support won't work", new PopupButtonData("OKAY"));
    }

    public void OnCreditsButtonSelected()
    {
        // In a debug build this button opens the genetics editor, and the credits bubble does not
        // appear.
        if (BkUtils.IsDebugBuild())
        {
            OpenGeneticsEditor();
            return;
        }
        // A second tap can come during the punch; stopping it and resetting the scale to 1 lets
        // the next punch start from normal size.
        CreditsInfoBubble.KillTweens();
        BkUtils.SetLocalScale(CreditsInfoBubble, 1);
        CreditsInfoBubble.SetActive(true);
        BkUtils.PunchScale(CreditsInfoBubble);
    }

    public void OnEmojiButtonTapped() => BkUtils.OpenUrl(BuildSettings.Current.EmojiAttributionLink);

    public void OnCreditsBubbleTapped() => CreditsInfoBubble.SetActive(false);
}
