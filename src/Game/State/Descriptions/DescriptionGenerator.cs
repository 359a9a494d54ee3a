namespace Klavern;

/// <summary>Finds one sentence after another about some horses, none twice.</summary>
public abstract class DescriptionGenerator(DescriptionSettings settings)
{
    private readonly List<Description> _produced = [];

    protected DescriptionSettings Settings { get; } = settings;

    /// <summary>The sentence found last.</summary>
    public Description Current => _produced[^1];

    /// <summary>Finds the next sentence. False when there is nothing more to tell.</summary>
    public abstract bool MoveNext();

    /// <summary>Finds the sentence for a text key. False when it was told before.</summary>
    protected bool Tell(Horse horse, string key)
    {
        var description = Description.Of(horse, key);
        if (_produced.Contains(description)) return false;
        _produced.Add(description);
        return true;
    }
}
