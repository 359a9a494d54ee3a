using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>A diagram of the course in the colour of its ground, with a dotted line from the start to the post; mirrored for a right turn.</summary>
public sealed class CourseDiagram : Component
{
    private const float Furlong = RacePath.FURLONG_DISTANCE, PostAt = 300, DotGap = Furlong / 6;
    /// <summary>How far the line comes in towards the rail in each lap of a race longer than one, so that it never covers itself.</summary>
    private const float LanesPerLap = 22;

    public Graphic Track = null!;
    public Color DirtColor = Color.White, GrassColor = Color.White;
    /// <summary>The holder of the racing line. Its size is that of the line, from turn to turn and from straight to straight.</summary>
    public Node Line = null!;
    public Template Dot = null!;
    public Template StartMark = null!;
    public Template Post = null!;

    public void SetData(RaceConditions conditions)
    {
        Track.Color = conditions.Surface == TrackSurfaces.DIRT ? DirtColor : GrassColor;
        BkUtils.DeleteChildren(Line);
        float length = (conditions.Distance ?? 0) * Furlong, mirror = conditions.Direction == TrackDirections.TURN_RIGHT ? -1 : 1;
        for (float toGo = DotGap; toGo < length - DotGap / 2; toGo += DotGap) Place(Dot, toGo);
        Place(StartMark, length);
        Place(Post, 0);

        void Place(Template mark, float toGo)
        {
            float outwards = length > CoursePlan.Lap ? LanesPerLap * (toGo / CoursePlan.Lap - 0.5f) : 0;
            var point = CoursePlan.PathPoint(PostAt - toGo, outwards);
            var fromMiddle = new Vector2(mirror * point.Z / (CoursePlan.HalfStraight + CoursePlan.Radius), -point.X / CoursePlan.Radius);
            var rect = mark.Instantiate(Line).Rect!;
            rect.AnchorMin = rect.AnchorMax = (fromMiddle + Vector2.One) / 2;
        }
    }
}
