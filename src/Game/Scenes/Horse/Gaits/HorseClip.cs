using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>An animation clip of horse and rider. It says where the body and the hooves are at a time; nothing is recorded.</summary>
public abstract class HorseClip : Clip
{
    /// <summary>How hard the horse works: 0 at ease; at 1 it runs, with its ears back and no time to flick its tail.</summary>
    public virtual float Effort => 0;

    /// <summary>Writes the pose at a time into the stance, which is at rest; for an animation of a part, such as the whip's, it holds the one below.</summary>
    public abstract void Pose(Stance stance, Conformation build, double time);

    /// <summary>A smooth pulse: 0, then up to 1, then 0 again.</summary>
    protected static float Pulse(double time, float begins, float full, float ends, float over) =>
        Curves.Smooth(begins, full, (float)time) * (1 - Curves.Smooth(ends, over, (float)time));

    protected static float Wave(double time, double perSecond, double shift = 0) => (float)Math.Sin(Math.Tau * (time * perSecond + shift));

    protected static Vector3 Pitch(float degrees) => new(degrees, 0, 0);
}
