using Klavern.Engine;

namespace Klavern;

/// <summary>The news ticker: it blinks, the message rises, stands for a moment, runs off to the left (Arabic to the right) and starts anew.</summary>
public sealed class Ticker : Component
{
    private const double RunPerSecond = 100, FadeSeconds = 0.25, PauseSeconds = 2;

    /// <summary>The seconds before a message runs off, and the longer time for one that fits and is seen whole at once.</summary>
    private const double SecondsUntilRun = 1, SecondsToRead = 8;

    public Text Message = null!;
    public Graphic Gradient = null!;

    /// <summary>How far below its line a message waits.</summary>
    [Layout] private float _textHeight = 68;

    private float _textHomeXPos;
    private string _newMessage = "";

    private float WindowWidth => Message.Node.Parent!.Parent!.Rect!.Width;
    private float StartX => _textHomeXPos + (FontFaces.IsRightToLeft ? WindowWidth - Message.Rect.Width : 0);
    private float OffScreenX => _textHomeXPos + (FontFaces.IsRightToLeft ? WindowWidth : -Message.Rect.Width);

    protected override void OnCreate()
    {
        _textHomeXPos = Message.Node.LocalPosition.X;
        Setup();
    }

    protected override void OnFrame()
    {
        if (BkUtils.IsDebugBuild() && Keys.WasReleased(Key.A)) Reset();
    }

    public void NewTickerNotification(LocalizationKey key) => NewTickerNotification(BkLoc.T(key).Text);

    /// <summary>Shows a message in the place of the last one; an empty text leaves the line empty.</summary>
    public void NewTickerNotification(string text)
    {
        _newMessage = text;
        KillTweens();
        Gradient.AlphaTo(1, FadeSeconds).Ease(Ease.InSine);
        Message.Node.MoveXTo(OffScreenX, FadeSeconds).Ease(Ease.InSine).OnEnd(ChangeMessage);
    }

    public void AnimStart()
    {
        Setup();
        NotifGradient(0);
    }

    public void PulseGradient()
    {
        Gradient.Node.KillTweens();
        Gradient.AlphaTo(0.33f, 1).Ease(Ease.InOutSine).Loop(kind: LoopKind.BackAndForth);
    }

    private void ChangeMessage()
    {
        Message.Value = _newMessage;
        if (_newMessage.Length > 0) AnimStart();
        else Setup();
    }

    private void Setup()
    {
        KillTweens();
        BkUtils.SetAlpha(Gradient, 1);
        BkUtils.SetLocalPosY(Message.Node, -_textHeight);
        BkUtils.SetLocalPosX(Message.Node, _textHomeXPos);
    }

    private void NotifGradient(double delay)
    {
        Gradient.Node.KillTweens();
        Gradient.AlphaTo(0.1f, FadeSeconds).After(delay).Ease(Ease.InSine).Loop(2, LoopKind.BackAndForth).OnEnd(NewTextMessage);
    }

    private void NewTextMessage()
    {
        BkUtils.SetLocalPosY(Message.Node, -_textHeight);
        BkUtils.SetLocalPosX(Message.Node, StartX);
        Message.Node.MoveYTo(0, 1).Ease(Ease.OutSine).OnEnd(ScrollText);
    }

    private void ScrollText() =>
        Message.Node.MoveXTo(OffScreenX, Message.Rect.Width / RunPerSecond).Ease(Ease.Linear).OnEnd(Reset)
            .After(Message.Rect.Width <= WindowWidth ? SecondsToRead : SecondsUntilRun);

    private void Reset()
    {
        Setup();
        NotifGradient(PauseSeconds);
    }

    private void KillTweens()
    {
        Gradient.Node.KillTweens();
        Message.Node.KillTweens();
    }
}
