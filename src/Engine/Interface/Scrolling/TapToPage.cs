namespace Klavern.Engine;

/// <summary>On a carousel whose neighbouring pages show: a tap on one of them goes there.</summary>
public sealed class TapToPage : Component, IPressTarget
{
    public void OnPointerDown(Pointer pointer) { }
    public void OnPointerUp(Pointer pointer) { }

    public void OnPointerClick(Pointer pointer)
    {
        if (Node.GetComponent<Carousel>() is not { CanSwipe: true } carousel || Rect.ToLocal(pointer.Position) is not { } place) return;
        var fromMiddle = place - (Rect.LocalMin + Rect.LocalMax) / 2;
        carousel.GoToPage(carousel.CurrentPage + (int)MathF.Round(fromMiddle[(int)carousel.Axis] / carousel.StepLength));
    }
}
