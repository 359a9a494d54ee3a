/*
 * Flattens the skills of all horses into one list when it is built, sorted within each horse, and
 * then walks it with one index. MoveNext turns the next skill into a text key and leaves it to the
 * base class to look up the text and refuse repeats. Knowledge level and key suffix are read from
 * the settings at each step.
 */
namespace Klavern;

/// <summary>Tells a horse's skills, horse by horse. It stops at the first that the player does not know or that has nothing new to say.</summary>
public sealed class SkillsDescriptionGenerator : DescriptionGenerator
{
    private readonly List<(Horse Horse, HorseSkill Skill)> _skills;
    private int _next;

    /// <summary>
    /// The list is filled at once, so a random order is drawn only once. A horse without a racing
    /// module contributes the skills of a default one.
    /// </summary>
    public SkillsDescriptionGenerator(DescriptionSettings settings, IReadOnlyList<Horse> horses) : base(settings) =>
        _skills = [.. horses.SelectMany(horse => Sorted(horse.GetModule<RacingModule>().Skills.Values).Select(skill => (horse, skill)))];

    public override bool MoveNext()
    {
        if (_next == _skills.Count) return false;
        var (horse, skill) = _skills[_next++];
        // The index has already moved on, so a refused skill is not tried again. With Quality, a
        // skill at SKILL_BAD gives its name followed by "_SKILL_BAD".
        return (skill.IsKnown || Settings.KnowledgeLevel == KnowledgeSettings.Omniscient) && Tell(horse, skill.Name + Settings.DescriptionType switch
        {
            DescriptionType.Quality => "_" + skill.Level,
            DescriptionType.Tutorial => "_tut",
            DescriptionType.Brief => "_brief",
            _ => "",
        });
    }

    private IEnumerable<HorseSkill> Sorted(IEnumerable<HorseSkill> skills) => Settings.SortOrder switch
    {
        SortOrder.AscendingValue => skills.OrderBy(skill => skill.Level),
        SortOrder.DescendingValue => skills.OrderByDescending(skill => skill.Level),
        SortOrder.Random => skills.OrderBy(_ => SharedRandom.Value),
        _ => skills,
    };
}
