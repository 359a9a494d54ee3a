using Klavern.Model;
using Klavern.Stats;

namespace Klavern;

/// <summary>The overall rating of a horse: the mean of its six graded attributes, fractions dropped.</summary>
public static class HorseRating
{
    public static readonly IReadOnlyList<string> GradedAttributes =
    [
        HorseAttributes.Speed, HorseAttributes.Stamina, HorseAttributes.Start,
        HorseAttributes.Burst, HorseAttributes.Heart, HorseAttributes.Temper,
    ];

    public static ClampedAttribute<int> Rating(this Horse horse) => Average([.. GradedAttributes.Select(name => horse.Attributes[name])]);

    /// <summary>The horse's grade or, without one, the best it can become.</summary>
    public static int GradeValue(this Horse horse) => horse.LetterGrade != 0 ? horse.LetterGrade : horse.Rating().Maximum;

    public static ClampedAttribute<int> Average(IReadOnlyCollection<ClampedAttribute<int>> attributes) => new()
    {
        Value = attributes.Sum(attribute => attribute.Value) / attributes.Count,
        Minimum = attributes.Sum(attribute => attribute.Minimum) / attributes.Count,
        Maximum = attributes.Sum(attribute => attribute.Maximum) / attributes.Count,
    };
}
