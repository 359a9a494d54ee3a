using Klavern.Model;

namespace Klavern;

/// <summary>How fit a horse is, as far as its next work depends on it.</summary>
public readonly record struct HorseCondition(int Form, int Energy, int PoundsOff)
{
    private const int Half = 50, FarOffPounds = 50;

    /// <summary>Whether it is as fit as it gets: work before the race would only cost it energy.</summary>
    public bool IsAtItsBest => Form > 90 && Energy > 60 && Math.Abs(PoundsOff) < 15;

    /// <summary>Whether the presenter lets it race without a word about its form, energy or weight.</summary>
    public bool IsReadyToRace => Form >= Half && Energy >= Half && Math.Abs(PoundsOff) < FarOffPounds;

    public static HorseCondition Of(Horse horse) => new(horse.Attributes[HorseAttributes.Form].Value, horse.Attributes[HorseAttributes.Energy].Value,
        horse.Attributes[HorseAttributes.Weight].Value - (int)horse.IdealWeight);
}
