namespace Klavern;

/// <summary>Collects descriptions of a horse by topic. There are generators for its coat and its skills.</summary>
public sealed class Describer(Horse horse)
{
    private static readonly DescriptionTopics[] AllTopics =
    [
        DescriptionTopics.Attributes, DescriptionTopics.Fitnesses, DescriptionTopics.Histories,
        DescriptionTopics.Skills, DescriptionTopics.Styles, DescriptionTopics.Visuals,
    ];

    private readonly Horse[] _horses = [horse];
    private readonly OrderedDictionary<DescriptionTopics, DescriptionGenerator> _generators = [];
    private DescriptionSettings _settings = new();

    public Describer InitializeDescriptions(DescriptionSettings settings)
    {
        _settings = settings;
        _generators.Clear();
        return this;
    }

    /// <exception cref="NotImplementedException">Nobody can tell of one of the topics yet.</exception>
    public Describer PrepareTopics(params DescriptionTopics[] topics)
    {
        foreach (var topic in topics.Contains(DescriptionTopics.Any) ? AllTopics : topics) _generators.Add(topic, GeneratorOf(topic));
        return this;
    }

    /// <summary>Everything left to tell of a prepared topic, or of all of them in turn. Entries can be empty.</summary>
    /// <exception cref="KeyNotFoundException">The topic was not prepared.</exception>
    public List<string?> TakeAll(DescriptionTopics topic)
    {
        var texts = new List<string?>();
        while (Choose(topic) is var generator && generator.MoveNext())
            if (generator.Current.DescriptionText is { } text) texts.Add(text);
            else if (!_settings.ShouldForceFullList) texts.Add(null);
        return texts;
    }

    private DescriptionGenerator Choose(DescriptionTopics topic)
    {
        if (topic == DescriptionTopics.Any) return BkUtils.RandomItem([.. _generators.Values]);
        return _generators.TryGetValue(topic, out var generator) ? generator : throw new KeyNotFoundException($"Describer has not prepared for topic {topic}");
    }

    private DescriptionGenerator GeneratorOf(DescriptionTopics topic)
    {
        if (topic == DescriptionTopics.Visuals) return new VisualDescriptionGenerator(_settings, _horses);
        if (topic != DescriptionTopics.Skills) throw new NotImplementedException($"Still working on a generator for {topic}");
        Logger.Warning("Unstable generator: Skills.  Use at your own risk.  Currently in development.");
        return new SkillsDescriptionGenerator(_settings, _horses);
    }
}
