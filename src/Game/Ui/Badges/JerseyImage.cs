using Klavern.Engine;

namespace Klavern;

/// <summary>Paints a stable's shirt into the image beside it.</summary>
public sealed class JerseyImage : Component
{
    private Texture? _picture;

    public void SetColors(TeamColors colors)
    {
        _picture?.Dispose();
        _picture = JerseyPicture.Draw(colors.Pattern, colors);
        Node.GetComponent<Image>()!.Sprite = _picture == null ? null : new Sprite(colors.Pattern, _picture);
    }

    protected override void OnDestroyed() => _picture?.Dispose();
}
