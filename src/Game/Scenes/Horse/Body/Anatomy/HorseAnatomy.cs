using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// The horse's body as smoothly blended solids: metres, facing +Z, hooves on the ground. Only the right half is described.
/// Order matters: every shape melts into all shapes before it.
/// </summary>
public static class HorseAnatomy
{
    public static DistanceField Build()
    {
        var horse = new DistanceField { Ground = 0 };
        TrunkAnatomy.AddTo(horse);
        HeadAnatomy.AddTo(horse);
        LegAnatomy.AddTo(horse);
        MuscleRelief.AddTo(horse);
        return horse;
    }
}
