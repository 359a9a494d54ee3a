using Klavern.Engine;

namespace Klavern;

/// <summary>Paints a stable's shirt into the image beside it.</summary>
public sealed class JerseyImage : Component
{
    private Texture? _picture;
    private int _orders;

    /// <summary>Paints the shirt in the background, since a field of twelve would hold its screen up. Until then the old one stays, or none shows.</summary>
    public void SetColors(TeamColors colors)
    {
        int order = ++_orders;
        var picture = _picture ??= new Texture(JerseyPicture.Size, JerseyPicture.Size);
        Node.GetComponent<Image>()!.Sprite = SilkPatterns.All.ContainsKey(colors.Pattern) ? new Sprite(colors.Pattern, picture) : null;
        Lockstep.Await(Task.Run(() =>
        {
            if (JerseyPicture.Paint(colors.Pattern, colors) is not { } pixels) return;
            MainThread.Post(() =>
            {
                if (picture.IsAlive && order == _orders) picture.SetPixels(pixels);
            });
        }));
    }

    protected override void OnDestroyed() => _picture?.Dispose();
}
