using Klavern.Engine;

namespace Klavern;

/// <summary>Keeps the text element beside it in the player's language.</summary>
public sealed class LocalizedLabel : Component
{
    /// <summary>The text's key. Without one, the element's own text is the key.</summary>
    public string KEY = "";
    /// <summary>The values of the placeholders: name, value, name, value …</summary>
    public string[] PARAMS = [];
    public bool SUBSCRIBE_TO_CHANGES = true;
    public bool FORCE_UPPER = true;

    private Text _text = null!;

    protected override void OnCreate()
    {
        _text = Node.GetComponent<Text>()!;
        if (KEY.Length == 0) KEY = _text.Value;
        Refresh();
        if (SUBSCRIBE_TO_CHANGES) BkLoc.OnLanguageChanged += Refresh;
    }

    protected override void OnDestroyed() => BkLoc.OnLanguageChanged -= Refresh;

    private void Refresh()
    {
        bool hasValues = PARAMS.Length > 0 && PARAMS.Length % 2 == 0;
        var text = hasValues ? BkLoc.T(KEY, new BkLocHash(PARAMS)) : BkLoc.T(KEY);
        _text.Value = FORCE_UPPER ? text.ToUpper() : text;
    }
}
