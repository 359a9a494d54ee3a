using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>A notification at the top of the window. It goes after some seconds, or when it is tapped.</summary>
public sealed class NotificationBanner : Component
{
    private const int MostBanners = 3;

    public Text Title = null!, Message = null!;
    public Image Picture = null!;
    public CanvasGroup Fader = null!;
    public float Seconds = 5, FadeSeconds = 0.25f;

    private Action? _onTap;
    private double _age;

    /// <summary>While it holds, the banner's time stands still: nobody is looking.</summary>
    internal Func<bool> Waits { get; set; } = () => false;

    internal static NotificationBanner Show(string title, string message, Sprite? icon, Action? onTap)
    {
        var place = SystemLayer.Instance.Banners;
        if (place.Children.Count == MostBanners) place.Children[0].Destroy();
        var banner = Layouts.Instantiate<NotificationBanner>("Prefabs/Publisher/Banner", place);
        (banner.Title.Value, banner.Message.Value, banner._onTap) = (title, message, onTap);
        if (icon != null) banner.Picture.Sprite = icon;
        return banner;
    }

    public void Open()
    {
        Node.Destroy();
        _onTap?.Invoke();
    }

    protected override void OnFrame()
    {
        if (_age < FadeSeconds || !Waits()) _age += Math.Min(Clock.UnscaledDelta, FadeSeconds);
        Fader.Alpha = (float)Math.Clamp(Math.Min(_age, Seconds - _age) / FadeSeconds, 0, 1);
        if (_age >= Seconds) Node.Destroy();
    }
}
