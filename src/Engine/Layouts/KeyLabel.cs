namespace Klavern.Engine;

/// <summary>Shows the text of a key; the game puts a label of its own in its place, which follows the language.</summary>
public sealed class KeyLabel : Component
{
    public string Key = "";

    protected override void OnCreate()
    {
        if (Node.GetComponent<Text>() is { } text) text.Value = TextSource.Get(Key);
    }
}
