using Klavern.Engine;

namespace Klavern;

/// <summary>The cheer for new grades: it stands until it is read, then rises and fades. A fanfare goes with the first.</summary>
public sealed class LevelUpFlash : Component
{
    private const double SecondsToRead = 0.8, RiseSeconds = 2;

    public Text News = null!;

    private float? _start;

    public float Alpha => Group.Alpha;

    /// <summary>Whether it has shown.</summary>
    public bool HasCheered => _start != null;

    private CanvasGroup Group => Node.GetComponent<CanvasGroup>()!;

    protected override void OnCreate() => Group.Alpha = 0;

    public void Cheer(string news)
    {
        if (!HasCheered) AudioManager.Instance?.PlayKlvToasterStinger();
        _start ??= Node.LocalPosition.Y;
        News.Value = news;
        Node.KillTweens();
        BkUtils.SetLocalPosY(Node, _start.Value);
        Group.Alpha = 1;
        BkUtils.PunchScale(Node);
        Node.MoveYTo(0, RiseSeconds).After(SecondsToRead);
        Group.AlphaTo(0, RiseSeconds).Ease(Ease.InSine).After(SecondsToRead);
    }
}
