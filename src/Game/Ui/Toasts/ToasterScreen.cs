using Klavern.Engine;

namespace Klavern;

/// <summary>Shows toasts: short messages that slide in from above, one at a time. Progress does not cover a result: it waits.</summary>
public sealed class ToasterScreen : Component
{
    private const int LongestQueue = 3;
    private const double SlideInSeconds = 0.3, SlideOutSeconds = 0.5, DismissSeconds = 0.1;
    private const double ShownSeconds = 2, BroadcastSeconds = 4;

    public UiRect ToasterObject = null!;
    public Text ToastLabel = null!;
    public Node ProgressBarContainer = null!;
    public ProgressBar ToastProgressBar = null!;
    public Image CompletionSheen = null!;
    public Node KLVLogo = null!;
    public Node ZAVOrLogo = null!;

    [Layout] private float _toastHeight = 120;
    [Layout] private float _toastTarget = -44;

    private readonly List<ToasterMessage> _toastMessages = [];
    private readonly Dictionary<string, DelayedCall> _scheduledMessages = [];
    private DelayedCall? _progress;
    private ToasterMessage? _shown;
    private bool _canBeDismissed;

    private static bool IsResultShown => UIManager.Instance.CurrentScreen is Screens.Screen_PreRaceOdds or Screens.Screen_InRace
        or Screens.Screen_RaceFinishBrief or Screens.Screen_RaceResults or Screens.Screen_PostRaceHorseInfo or Screens.Screen_OnlineInRace
        or Screens.Screen_TrainingInProgress or Screens.Screen_Feeding or Screens.Screen_HorseAttribUpdate or Screens.Screen_FoalIsBorn
        or Screens.Screen_CardReveal;

    protected override void OnCreate()
    {
        UIManager.OnScreenRefresh += OnScreenRefresh;
        BkUtils.SetRectTransformLocalPosY(ToasterObject, _toastHeight);
        BkUtils.SetAlpha(CompletionSheen, 0);
    }

    /// <summary>Adds a toast, which waits for its turn. When the queue is full it is lost.</summary>
    public void NewToast(ToasterMessage message)
    {
        if (_toastMessages.Count < LongestQueue) _toastMessages.Add(message);
        CheckForMessages();
    }

    /// <summary>Adds a toast after a delay, in place of one with the same ID that still waits.</summary>
    public void ScheduleToasterMessage(ToasterMessage message, double delay)
    {
        string id = message.ID ?? "";
        CancelScheduledMessage(id);
        _scheduledMessages[id] = CallAfterUnscaled(delay, () =>
        {
            _scheduledMessages.Remove(id);
            bool isTooLate = message.Until is { } until && until <= BkDateTime.Now; // The computer has slept.
            if (!isTooLate) NewToast(message);
        });
    }

    public void CancelScheduledMessage(string id)
    {
        if (_scheduledMessages.Remove(id, out var call)) call.Cancel();
    }

    /// <summary>A tap sends the toast away, once it has arrived.</summary>
    public void DismissNow()
    {
        if (_canBeDismissed) SlideOut(DismissSeconds, 0);
    }

    private void OnScreenRefresh(UIScreenBase view, List<Screens> history)
    {
        if (_shown is { Type: ToasterMessageType.PROGRESS } early && IsResultShown) HoldBack(early);
        CheckForMessages();
    }

    /// <summary>It came on the way to a film or a result: it is told after it.</summary>
    private void HoldBack(ToasterMessage message)
    {
        ToasterObject.Node.KillTweens();
        StopProgress();
        BkUtils.SetRectTransformLocalPosY(ToasterObject, _toastHeight);
        _toastMessages.Remove(message);
        _toastMessages.Insert(0, message);
        (_shown, _canBeDismissed) = (null, false);
    }

    private void CheckForMessages()
    {
        if (_shown != null || _toastMessages.Find(message => message.Type != ToasterMessageType.PROGRESS || !IsResultShown) is not { } next) return;
        _shown = next;
        AnimateToasterIn(next);
    }

    private void AnimateToasterIn(ToasterMessage message)
    {
        StopProgress();
        bool isBroadcast = message.Type == ToasterMessageType.ZAVOR, isProgress = message.Type == ToasterMessageType.PROGRESS;
        KLVLogo.SetActive(!isBroadcast);
        ZAVOrLogo.SetActive(isBroadcast);
        ProgressBarContainer.SetActive(isProgress);
        ToastLabel.Value = isProgress ? "" : message.Title;
        if (isBroadcast) AudioManager.Instance?.PlayKlvToasterStinger();
        else AudioManager.Instance?.PlayPopSound();
        if (isProgress) ShowProgress(message);
        Slide(_toastTarget, SlideInSeconds).OnEnd(() => AnimateToasterOut(message, isBroadcast ? BroadcastSeconds : ShownSeconds));
    }

    private void ShowProgress(ToasterMessage message)
    {
        float max = message.MaxValue;
        ToastProgressBar.SetData(message.Title, message.StartingValue.OutOf(message.MaxValue), message.StartingValue / max, animate: false);
        _progress = CallAfterUnscaled(0.5, () =>
        {
            ToastProgressBar.AnimateToNewValues(message.StartingValue, message.EndingValue, message.MaxValue, message.EndingValue / max);
            if (message.EndingValue / max >= 1) DoSheen();
        });
    }

    /// <summary>Stops the animation of a progress toast: the one before may have been tapped away in the middle of it.</summary>
    private void StopProgress()
    {
        _progress?.Cancel();
        CompletionSheen.Node.KillTweens();
        BkUtils.SetAlpha(CompletionSheen, 0);
    }

    /// <summary>Slides the toast out and takes it off the queue.</summary>
    private void AnimateToasterOut(ToasterMessage message, double delay)
    {
        _canBeDismissed = true;
        _toastMessages.Remove(message);
        SlideOut(SlideOutSeconds, delay);
    }

    private void SlideOut(double seconds, double delay) => Slide(_toastHeight, seconds).After(delay)
        .OnStart(() => _canBeDismissed = false)
        .OnEnd(() =>
        {
            _shown = null;
            CheckForMessages();
        });

    private Tween Slide(float y, double seconds)
    {
        ToasterObject.Node.KillTweens();
        return ToasterObject.MoveTo(ToasterObject.AnchoredPosition with { Y = y }, seconds);
    }

    private void DoSheen() => CompletionSheen.Gleam(-350, 500, delay: 1);
}
