/*
 * Blocks input during network requests and tells the player more the longer they take.
 * SetNetworkInputLock activates the scrim and starts a routine that goes through the stages; a
 * release stops the routine and hides everything. If nobody releases the lock, the routine does so
 * itself and then aborts the requests. The pulsing no-wifi sign works apart from the lock.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The network overlay: blocks touches while the server is asked. After a while a spinner says so, later that the connection is slow,
/// and in the end it gives up and aborts every request. One lock for all callers: the first release lifts it.
/// </summary>
public sealed class NetworkFeedbackScreen : Component
{
    /// <summary>
    /// Each wait starts when the one before it ends: the spinner comes at 2 seconds, the slow
    /// notice at 7, and the countdown begins at 17.
    /// </summary>
    private const double SecondsUntilSpinner = 2, SecondsUntilSlow = 5, SecondsUntilCountdown = 10;

    public Graphic Scrim = null!;
    public Image WifiIndicator = null!;
    public Node Spinner = null!;
    public Text ScrimMessage = null!;
    public float ScrimOpacity = 0.75f;

    private Tween? _rotation;
    private Routine? _stages;
    private bool _isWaiting;
    /// <summary>Whether this is the game's first wait, whose progress the splash screen shows instead.</summary>
    private bool _isBootup = true;

    public bool IsLocked => Scrim.Node.Active;

    protected override void OnFirstFrame()
    {
        SetNoWifiIndicator(false);
        if (!_isWaiting) SetNetworkInputLock(false);
    }

    public void SetNetworkInputLock(bool on, LocalizationKey? message = null, bool showImmediate = false)
    {
        // Without a message the text stays empty, and the spinner stage falls back to
        // "connecting".
        if (on) Lock(LocalizationKey.HasText(message) ? BkLoc.T(message!) : "", showImmediate);
        else Release();
    }

    public void SetNoWifiIndicator(bool on)
    {
        WifiIndicator.Node.KillTweens();
        WifiIndicator.Node.SetActive(on);
        if (!on) return;
        BkUtils.SetAlpha(WifiIndicator, 0.1f);
        WifiIndicator.AlphaTo(0.75f, 0.5).Loop(kind: LoopKind.BackAndForth);
    }

    private void Lock(string message, bool showImmediate)
    {
        ScrimMessage.Node.SetActive(false);
        ScrimMessage.Value = message;
        // A lock on top of a lock only swaps the message, hidden until the next stage; the running
        // stages keep their time.
        if (IsLocked) return;

        Scrim.Node.SetActive(true);
        // Transparent but active, the scrim already takes the touches before anything is seen.
        BkUtils.SetAlpha(Scrim, 0);
        Spinner.SetActive(false);
        _isWaiting = true;
        _stages = StartRoutine(StagedNetworkInformation(showImmediate));
    }

    private void Release()
    {
        _rotation?.Kill();
        BkUtils.SetAlpha(Scrim, 0);
        Scrim.Node.SetActive(false);
        Spinner.SetActive(false);
        _isWaiting = false;
        // The release on the first frame, with no lock before it, ends here, so the first real
        // wait still counts as bootup.
        if (_stages == null) return;
        _stages.Stop();
        _isBootup = false;
    }

    private IEnumerator<Wait?> StagedNetworkInformation(bool showImmediate)
    {
        if (!showImmediate) yield return Wait.Seconds(SecondsUntilSpinner);
        if (!_isBootup)
        {
            Spinner.SetActive(true);
            _rotation = Spinner.RotateBy(new(0, 0, -360), 5).Ease(Ease.Linear).Loop();
            BkUtils.SetAlpha(Scrim, ScrimOpacity);
            Say(ScrimMessage.Value is { Length: > 0 } message ? message : BkLoc.T("connecting"));
        }
        yield return Wait.Seconds(SecondsUntilSlow);
        if (!_isBootup) Say(BkLoc.T("slowConnection"));
        yield return Wait.Seconds(SecondsUntilCountdown);

        // With a timeout of 30 seconds this counts from 29 to 0, one number a second, during
        // bootup too.
        for (int left = (int)HttpRequest.DefaultTimeout.TotalSeconds - 1; left >= 0; left--)
        {
            yield return Wait.Seconds(1);
            Say(BkLoc.T("slowConnectionTimeout", new BkLocHash("seconds", left.ToString(BkLoc.Culture))));
        }
        yield return Wait.Seconds(1);
        // This stops the routine from within, but with no yield left the abort still runs.
        Release();
        HttpRequest.AbortAll();
    }

    private void Say(string text)
    {
        ScrimMessage.Node.SetActive(true);
        ScrimMessage.Value = text;
    }
}
