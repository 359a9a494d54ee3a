using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>
/// The layer for what a phone's system and the publisher's partners would draw over the game: alerts, help, films, payment, banners.
/// It lies above all of the game's popups and locks, needs nothing of the game and runs while the game is paused.
/// </summary>
public sealed class SystemLayer : Component
{
    private const double FadeInSeconds = 0.15;

    private static SystemLayer? _instance;

    public Node Views = null!;
    public Node Banners = null!;

    /// <summary>While one is open, the keyboard is not the game's.</summary>
    public static bool HasView => _instance is { IsAlive: true, Views.Children.Count: > 0 };

    internal static SystemLayer Instance
    {
        get
        {
            if (_instance is { IsAlive: true }) return _instance;
            _instance = Layouts.Instantiate<SystemLayer>("Prefabs/Publisher/SystemLayer");
            _instance.Node.KeepAcrossScenes();
            World.KeepOnTop(_instance.Node);
            return _instance;
        }
    }

    /// <summary>Opens a view above those that are open. The layout fills the canvas, so that no touch reaches what lies below.</summary>
    public static T Open<T>(string layout) where T : SystemView
    {
        Focus.Clear();
        var view = Layouts.Instantiate<T>(layout, Instance.Views);
        var group = view.Node.GetComponent<CanvasGroup>() ?? view.Node.AddComponent<CanvasGroup>();
        group.Alpha = 0;
        group.AlphaTo(1, FadeInSeconds).On(TweenClock.Unscaled);
        return view;
    }

    /// <summary>Late, so that the game has seen the view still open and left the key alone.</summary>
    protected override void OnLateFrame()
    {
        if (Keys.Back && Views.Children is [.., var top]) top.GetComponentInChildren<SystemView>()?.OnBack();
    }
}
