using Klavern.Engine;

namespace Klavern;

/// <summary>Passes whatever its label is given through the profanity filter.</summary>
public sealed class ProfanityFreeText : Component
{
    private Text _myLabel = null!;
    private string? _myTextString;

    protected override void OnCreate() => _myLabel = Node.GetComponent<Text>()!;

    protected override void OnFrame()
    {
        if (_myLabel.Value != _myTextString) _myLabel.Value = _myTextString = BkProfanityFilter.GetCensoredWord(_myLabel.Value);
    }
}
