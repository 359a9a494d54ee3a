/*
 * Covers the game with a tip while a scene loads. ShowLoadingScreen picks the next tip, activates
 * the node and fades it in; HideLoadingScreen fades it out and deactivates the node only when that
 * fade ends. Both go through one tween, so a newer fade replaces the older. The index of the last
 * tip is kept in the preferences, so the sequence goes on in the next session.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The loading screen: covers the game while a scene loads, with a tip to read. Tips follow each other from one load to the next.</summary>
public sealed class LoadingScreenScript : UIScreenBase
{
    private const string TipPreference = "LoadingTipIndex";
    private const double FadeSeconds = 0.13;

    public sealed record Tip(LocalizationKey TipHeaderKey, LocalizationKey TipTextKey);

    public Node TipContainer = null!;
    public Text TipHeader = null!;
    public Text TipText = null!;

    /// <summary>
    /// Tips show in this order, and the stored index points into the list: 28 tips, so 0 to 27.
    /// </summary>
    private readonly List<Tip> _tips =
    [
        new("aging", "loading1"), new("feeding", "loading4"), new("racing", "horseCardStaminaInformation"), new("aging", "loading3"),
        new("breeding", "loading6"), new("racing", "horseCardBurstInformation"), new("breeding", "loading7"), new("racing", "horseCardSpeedInformation"),
        new("breeding", "loading8"), new("training", "horseCardInfoFormCannotTrain"), new("racing", "loading10"), new("training", "horseCardWeightInformation"),
        new("racing", "loading11"), new("training", "loading12"), new("training", "loading13"), new("training", "loading14"),
        new("training", "loading15"), new("stable", "loading16"), new("stable", "loading17"), new("training", "tut_how_to_train"),
        new("training", "horseCardRestInfoNoRaceHorsesScreen"), new("racing", "loading9"), new("racing", "horseCardStartInformation"),
        new("feeding", "loading5"),
        new("racing", "horseCardTemperInformation"), new("aging", "loading2"), new("racing", "horseCardHeartInformation"), new("stable", "loading18"),
    ];

    private CanvasGroup _screenGroup = null!;
    private Tween? _fade;
    private bool _isShown;

    protected override void OnCreate()
    {
        _screenGroup = Node.GetComponent<CanvasGroup>()!;
        TipContainer.SetActive(false);
    }

    /// <summary>Hides the screen until it is asked for, unless that has happened before its first frame.</summary>
    protected override void ScreenStart()
    {
        if (_isShown) return;
        _fade?.Kill();
        UpdateAlpha(0);
        Node.SetActive(false);
    }

    public void ShowLoadingScreen()
    {
        _isShown = true;
        ChooseTipToShow();
        Node.SetActive(true);
        FadeTo(1);
        UIManager.Instance.RaiseScreenRefreshAsLoad(this);
    }

    public void HideLoadingScreen()
    {
        // If this comes before ScreenStart, that method cuts the fade short and hides the node at
        // once.
        _isShown = false;
        FadeTo(0).OnEnd(OnFadeOutComplete);
    }

    public void ChooseTipToShow()
    {
        int next = Preferences.GetInt(TipPreference) + 1;
        // After 27 comes 28, which equals the count, so the tips begin again at 0. A stored index
        // outside the list ends there too.
        if (next < 0 || next >= _tips.Count) next = 0;
        TipHeader.Value = BkLoc.T(_tips[next].TipHeaderKey);
        TipText.Value = BkLoc.T(_tips[next].TipTextKey);
        Preferences.SetInt(TipPreference, next);
        Preferences.Save();
        TipContainer.SetActive(true);
    }

    private Tween FadeTo(float alpha)
    {
        _fade?.Kill();
        // Starts from the present alpha, so a hide that interrupts a show at 0.4 goes on from 0.4
        // without a jump.
        return _fade = BkUtils.TweenNumber(_screenGroup.Alpha, alpha, FadeSeconds, UpdateAlpha).Ease(alpha > 0 ? Ease.InSine : Ease.OutSine);
    }

    private void OnFadeOutComplete() => Node.SetActive(false);

    private void UpdateAlpha(double animatedAlpha)
    {
        // The tween can still tick after the group is gone.
        if (_screenGroup.IsAlive) _screenGroup.Alpha = (float)animatedAlpha;
    }
}
