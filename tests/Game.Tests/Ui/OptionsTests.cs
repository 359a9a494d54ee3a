/*
 * Drives the options, help and renaming popups in a running game and checks what they store, show
 * and send. Each test starts a GameRun, calls Play, opens a popup through Open and then lets time
 * pass with Pass or Until, because presses, animations and server answers take frames to arrive.
 * Restart is used where a setting has to outlast the game or the game has to end with a popup
 * open. Language, texture level and build settings are static and outlive the run, so the tests
 * that change them put them back.
 */
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>The options and the new name, on the real server.</summary>
public class OptionsTests
{
    [Fact]
    public void SwitchesAreStoredAndOnlyThePlayerChangesThem()
    {
        using var run = new GameRun();
        run.Play();
        Preferences.SetInt(PlayerSettings.DisableMusic, 1);
        var options = Open<PopupOptions>(run, Popups.PopupOptions);
        // The music and sound preferences are stored as "disable" flags, so a 1 shows as a switch
        // that is off. ReduceTextures is stored the straight way round.
        Assert.Equal((false, true, false), (options.MusicToggle.IsOn, options.SoundEffectsToggle.IsOn, options.ReduceTexturesToggle.IsOn));
        // Opening the popup sets the switches from the preferences. That must not count as a
        // change by the player, or it would write the preference back.
        Assert.Equal(1, Preferences.GetInt(PlayerSettings.DisableMusic));

        // A silent clip is registered under the rain's name so that PlayRain has something to
        // play. Switching the effects off must then stop a sound that is already running, not just
        // later ones.
        Assets.Add("Sounds/" + Sound.RAIN, () => new AudioClip(nameof(Sound.RAIN), new short[2 * AudioClip.Rate]));
        AudioManager.Instance!.PlayRain();
        options.MusicToggle.IsOn = true;
        options.SoundEffectsToggle.IsOn = false;
        Assert.DoesNotContain(AudioManager.Instance.Node.Components.OfType<AudioSource>(),
            source => source is { IsPlaying: true, Clip.Name: nameof(Sound.RAIN) });
        // A notification is left pending first, because switching notifications off has to cancel
        // what is already scheduled.
        NotificationManager.ScheduleLocalNotification("soon", 100, "DAILY_BONUS");
        options.NotificationsToggle.IsOn = false;
        Assert.False(NotificationManager.HasNotifsPending("DAILY_BONUS"));
        options.ReduceTexturesToggle.IsOn = true;
        Assert.Equal((0, 1, 1),
            (Preferences.GetInt(PlayerSettings.DisableMusic), Preferences.GetInt(PlayerSettings.DisableSFX),
                Preferences.GetInt(PlayerSettings.ReduceTextures)));
        // Reduced textures skip three levels at once, without a restart, and switching back
        // returns the static value to 0.
        Assert.Equal(3, PackedTexture.SkippedLevels);
        options.ReduceTexturesToggle.IsOn = false;
        Assert.Equal(0, PackedTexture.SkippedLevels);
    }

    [Fact]
    public void TheFirstPressOnEachSwitchCountsAndOutlastsAKill()
    {
        using var run = new GameRun();
        run.Play();
        var switches = SwitchesOf(Open<PopupOptions>(run, Popups.PopupOptions));
        // The collection expression copies the negated states before the first tap. A lazy query
        // would read the switches after they had changed and prove nothing.
        bool[] wanted = [.. switches.Select(each => !each.IsOn)];
        foreach (var each in switches)
        {
            // A tap goes through the input system, unlike setting IsOn, so a first press that is
            // swallowed leaves its switch unchanged and shows up below.
            InputSystem.InjectTap(each.Node);
            run.Pass(0.5);
        }
        // The popup is opened again after the restart, so the states compared come from storage
        // and not from the old toggles.
        run.Restart();
        run.Play();
        Assert.Equal(wanted, SwitchesOf(Open<PopupOptions>(run, Popups.PopupOptions)).Select(each => each.IsOn));
        Assert.Equal(3, PackedTexture.SkippedLevels);
        PackedTexture.SkippedLevels = 0;

        static Toggle[] SwitchesOf(PopupOptions options) =>
        [
            options.MusicToggle, options.SoundEffectsToggle, options.NotificationsToggle, options.BatterySaverToggle, options.SkipTrainingToggle,
            options.ReduceTexturesToggle,
        ];
    }

    /// <summary>No label keeps the old language, a placeholder's braces or another case.</summary>
    [Fact]
    public void OptionsThatChangeTheirLanguageReadLikeOnesOpenedInIt()
    {
        using var run = new GameRun();
        run.Play();
        BkLoc.CurLanguage = BkLoc.Language.English;
        var changed = Open<PopupOptions>(run, Popups.PopupOptions);
        var english = LabelsOf(changed);
        // One step to the right of English is French. The open popup has to rewrite its texts in
        // place.
        changed.LanguageSelectToggle.OnRightPressed();
        run.Pass(0.5);
        var french = LabelsOf(changed);
        changed.ClosePopup();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_RaceHorses);
        Assert.NotEqual(english, french);
        // The second popup is opened in French from the start, so a label that missed the change,
        // or was rewritten in another case, makes the lists differ.
        Assert.Equal(LabelsOf(Open<PopupOptions>(run, Popups.PopupOptions)), french);
        Assert.DoesNotContain(french, label => label.Contains('{'));
        BkLoc.CurLanguage = BkLoc.Language.English;
    }

    [Fact]
    public void TheHelpHasEveryTipOnceAndAGleamOnTheWayToTheCommunity()
    {
        using var run = new GameRun();
        run.Play();
        var settings = BuildSettings.Current;
        // The community link is set just while the popup opens and is taken back before the
        // asserts, so a failing assert doesn't leave it behind.
        BuildSettings.Current = settings with { CommunityLink = "https://example.com" };
        var help = Open<PopupHelp>(run, Popups.Popup_Help);
        BuildSettings.Current = settings;
        var rows = help.ScrollParent.Children.Select(child => child.GetComponent<ProTipRow>()).ToList();
        // Children without a ProTipRow come out as null, and there must be four of them. The tips
        // are counted by distinct text, so a repeated one doesn't add to the 25.
        Assert.Equal((4, 25), (rows.Count(row => row == null), rows.OfType<ProTipRow>().DistinctBy(row => row.TipText.Value).Count()));
        // Neighbouring rows must differ in colour. Two nulls would be equal, so the check also
        // fails if two children without a tip stand side by side.
        Assert.All(rows.Zip(rows.Skip(1)), pair => Assert.NotEqual(pair.First?.Backing.Color, pair.Second?.Backing.Color));
        // The flair has to become visible and then vanish completely, so it passes over the button
        // and doesn't stay lit.
        run.Until(() => help.ButtonFlair.Color.A > 0);
        run.Until(() => help.ButtonFlair.Color.A == 0);
    }

    /// <summary>The game speaks it at once; the server hears of it when the options close.</summary>
    [Fact]
    public void AnotherLanguageCountsAtOnceAndIsTold()
    {
        using var run = new GameRun();
        run.Play();
        BkLoc.CurLanguage = BkLoc.Language.English;
        var options = Open<PopupOptions>(run, Popups.PopupOptions);
        // The choice wraps round: left of English is Korean, and two steps to the right lead back
        // over English to French.
        options.LanguageSelectToggle.OnLeftPressed();
        Assert.Equal(BkLoc.Language.Korean, BkLoc.CurLanguage);
        options.LanguageSelectToggle.OnRightPressed();
        options.LanguageSelectToggle.OnRightPressed();
        Assert.Equal(BkLoc.Language.French, BkLoc.CurLanguage);
        options.ClosePopup();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_RaceHorses);
        // The saved value is awaited after the popup has closed, and it is the last language
        // chosen, not one passed on the way.
        GameRun.WaitUntilSaved("French");
        BkLoc.CurLanguage = BkLoc.Language.English;
    }

    [Fact]
    public void TheGameCanEndWhileTheOptionsAreOpen()
    {
        using var run = new GameRun();
        run.Play();
        Open<PopupOptions>(run, Popups.PopupOptions).LanguageSelectToggle.OnRightPressed();
        // Earlier problems are drained here, so the final check covers just those from ending the
        // game with an unsent language change.
        run.TakeProblems();
        run.Restart();
        Assert.Empty(run.TakeProblems());
        BkLoc.CurLanguage = BkLoc.Language.English;
    }

    /// <summary>The screen is locked while an account is asked for, and free again when the popup dies over it.</summary>
    [Fact]
    public void ALinkThatNobodyWaitsForGivesTheScreenBack()
    {
        using var run = new GameRun();
        run.Play();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
        run.Pass(1);
        var options = Open<PopupOptions>(run, Popups.PopupOptions);
        options.OnFacebookButtonSelected();
        run.Pass(0.5);
        // The last button found is pressed to start the link. Nobody answers the account request
        // that follows, so the input lock stays up until the popups are closed.
        World.FindAll<PopupButton>()[^1].ButtonComponent.Press();
        run.Pass(0.5);
        Assert.True(UIManager.Instance.InputLockScreenAndOverlay.Active);
        PopupLoader.CloseAllPopups();
        run.Pass(0.5);
        Assert.False(UIManager.Instance.InputLockScreenAndOverlay.Active);
    }

    /// <summary>The player may be another one now, so the game has to start anew.</summary>
    [Theory]
    [InlineData(LocalAccounts.Facebook)]
    [InlineData(LocalAccounts.Google)]
    public void ALinkedAccountEndsTheGame(string network)
    {
        using var run = new GameRun();
        run.Play();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
        run.Pass(1);
        var options = Open<PopupOptions>(run, Popups.PopupOptions);
        if (network == LocalAccounts.Facebook) options.OnFacebookButtonSelected();
        else options.OnGoogleButtonSelected();
        run.Pass(0.5);
        World.FindAll<PopupButton>()[^1].ButtonComponent.Press();
        run.Press("CONTINUE");
        // The success message appears some frames later, so it is awaited. Afterwards the lock
        // must be gone, and OKAY must be the one button on offer, which leaves no way to carry on
        // playing.
        run.Until(() => World.FindAll<PopupGeneric>().Any(popup => popup.Body.Value == BkLoc.T("socialConnectComplete")));
        run.Pass(0.5);
        Assert.False(UIManager.Instance.InputLockScreenAndOverlay.Active);
        Assert.Equal([GameRun.LabelOf("OKAY")], GameRun.Buttons);
    }

    [Fact]
    public void AHorseGetsItsNewNameAndNeverNone()
    {
        using var run = new GameRun();
        run.Play();
        var horse = User.CurrentHorse!;
        var popup = Open<PopupChangeHorseName>(run, Popups.PopupChangeHorseName);
        Assert.Equal(horse.Name, popup.HorseNameInput.Value);

        // Setting the value runs the field's filter: the exclamation mark is dropped, "Bolt" stays
        // and a warning appears, which has gone 4.2 seconds later.
        popup.HorseNameInput.Value = "Bolt!";
        Assert.Equal(("Bolt", true), (popup.HorseNameInput.Value, popup.InputWarning.Active));
        run.Pass(4.2);
        Assert.False(popup.InputWarning.Active);

        // An empty name is answered with a message of its own. Closing that must leave the naming
        // popup open for another try.
        popup.HorseNameInput.Value = "";
        popup.OnConfirmButtonPressed();
        run.Press("OKAY");
        Assert.True(popup.IsAlive);

        popup.HorseNameInput.Value = "Copper Lantern";
        popup.OnConfirmButtonPressed();
        run.Until(() => !popup.IsAlive);
        // The horse is looked up by its ID in the stable, so the check doesn't depend on the
        // object taken before the rename being the one updated.
        Assert.Equal("Copper Lantern", User.Stable.LivingHorses.First(each => each.ID == horse.ID).Name);
        Assert.Equal(Screens.Screen_RaceHorses, UIManager.Instance.CurrentScreen);
    }

    private static List<string> LabelsOf(UIPopupBase popup) =>
        [.. popup.Node.Subtree().SelectMany(node => node.Components).OfType<Text>().Select(text => text.Value)];

    /// <summary>
    /// Loading returns no popup, so the last one found is taken, after half a second for it to
    /// open.
    /// </summary>
    private static T Open<T>(GameRun run, Popups popup) where T : UIPopupBase
    {
        PopupLoader.LoadPopup(popup);
        run.Pass(0.5);
        return World.FindAll<T>()[^1];
    }
}
