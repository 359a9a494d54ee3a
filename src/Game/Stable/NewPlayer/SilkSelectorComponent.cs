using Klavern.Engine;

namespace Klavern;

/// <summary>A shirt pattern: the one the stable wears, or one to choose.</summary>
public sealed class SilkSelectorComponent : Component
{
    public static BkEvent<SilkSelectorComponent> OnClicked = new();

    public Image SilkImage = null!;
    /// <summary>Opens the choice; the others are the choice.</summary>
    public bool IsBaseSelector;

    public string SilkId { get; private set; } = "";

    public void SetSilk(string silkId)
    {
        SilkId = silkId;
        SilkImage.Sprite = Assets.Load<Sprite>("UI/Silks/" + silkId);
    }

    public void OnSelected() => OnClicked.Raise(this);
}
