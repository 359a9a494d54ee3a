using Klavern.Engine;

namespace Klavern;

/// <summary>A stud's snapshot in the list of partners: taken and faded in when the list stands with the card in view.</summary>
public sealed class BreedingRightHorseRenderHelper : Component
{
    private const double FadeSeconds = 0.25;
    private const int SnapshotSize = 320;

    public RawImage HorseImage = null!;
    public bool VerboseLog;

    private Horse _horse = null!;
    private Texture? _snapshot;
    private Tween? _fade;
    private float _minMaskY = -300, _maxMaskY = 1500;

    private bool IsInView => Node.Position.Y > _minMaskY && Node.Position.Y < _maxMaskY;

    /// <summary>Sets the horse, and the lower and upper edge of the part of the list that is in view.</summary>
    public void SetData(Horse horse, float minY, float maxY)
    {
        (_horse, _minMaskY, _maxMaskY) = (horse, minY, maxY);
        ChooseBreedingPartnerScreen.OnScrollSettled += OnScrollSettled;
        ChooseBreedingPartnerScreen.OnScrollStarted += OnScrollStarted;
    }

    protected override void OnDestroyed() => _snapshot?.Dispose();

    private void OnScrollStarted()
    {
        _fade?.Kill();
        if (IsInView) _fade = HorseImage.AlphaTo(0, FadeSeconds).OnEnd(() => HorseImage.Node.SetActive(false));
        else HorseImage.Node.SetActive(false);
    }

    private void OnScrollSettled()
    {
        _fade?.Kill();
        HorseImage.Node.SetActive(IsInView);
        if (VerboseLog) Logger.Debug($"{_horse.Name} is at {Node.Position.Y} ... min,max is {_minMaskY},{_maxMaskY}");
        if (!IsInView) return;
        _snapshot ??= PreviewManager.Instance.GenerateSnapshotOfHorse(_horse, SnapshotSize, SnapshotSize, HorsePreviewParams.AngledFacingRight);
        HorseImage.Texture = _snapshot;
        BkUtils.SetAlpha(HorseImage, 0);
        _fade = HorseImage.AlphaTo(1, FadeSeconds);
    }
}
