using Klavern.Engine;

namespace Klavern;

/// <summary>One entry of the flag picker: a flag with its country's code.</summary>
public sealed class FlagIconSelector : Component
{
    public static BkEvent<FlagIconSelector> OnIconSelected = new();

    public Text FlagLabel = null!;
    public Image FlagIcon = null!;

    public void SetData(Sprite flag)
    {
        FlagIcon.Sprite = flag;
        FlagLabel.Value = flag.Name.ToUpperInvariant();
    }

    public void OnTapped() => OnIconSelected.RaiseFrom(this);
}
