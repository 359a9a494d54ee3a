using Klavern.Engine;

namespace Klavern;

/// <summary>A shirt pattern in the stable's colours: the one it wears, or one to choose.</summary>
public sealed class SilkSelectorComponent : Component
{
    public static BkEvent<SilkSelectorComponent> OnClicked = new();

    public Image SilkImage = null!;
    /// <summary>Shows on the pattern that the stable wears now.</summary>
    public Node? Marker;
    /// <summary>Whether this is the button that opens the choice, and not one of the patterns to choose.</summary>
    public bool IsBaseSelector;

    private Texture? _picture;

    public string SilkId { get; private set; } = "";

    protected override void OnDestroyed() => _picture?.Dispose();

    public void SetSilk(string silkId)
    {
        SilkId = silkId;
        Marker?.SetActive(silkId == User.Game.Colors.Pattern);
        var older = _picture;
        _picture = JerseyPicture.Draw(silkId, User.Game.Colors);
        SilkImage.Sprite = _picture == null ? null : new Sprite(silkId, _picture);
        older?.Dispose();
    }

    public void OnSelected() => OnClicked.RaiseFrom(this);
}
