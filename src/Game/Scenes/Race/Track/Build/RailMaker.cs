using System.Numerics;
using static Klavern.CoursePlan;

namespace Klavern;

/// <summary>White rails on swan-neck posts, with gaps for the gate, and the striped poles that count the way.</summary>
internal static class RailMaker
{
    private const float PostSpacing = 4, Thickness = 0.1f, PoleHeight = 4.4f;

    public static void AddTo(SceneryBuilder build)
    {
        Run(build, Lap, s => PathPoint(s, InnerRail), s => PathPoint(s, InnerRail - 1));
        Run(build, Lap, s => PathPoint(s, OuterRail), s => PathPoint(s, OuterRail + 1), place => !IsInChute(place));
        float back = MiddleX + Radius, front = MiddleX - Radius;
        Straight(build, new(back + OuterRail, 0, -HalfStraight), new(back + OuterRail, 0, LongChuteEnd), Vector3.UnitX);
        Straight(build, new(back + InnerRail, 0, -324), new(back + InnerRail, 0, LongChuteEnd), -Vector3.UnitX);
        Straight(build, new(back + InnerRail, 0, LongChuteEnd), new(back + OuterRail, 0, LongChuteEnd), -Vector3.UnitZ);
        Straight(build, new(front - OuterRail, 0, HalfStraight), new(front - OuterRail, 0, ShortChuteEnd), -Vector3.UnitX);
        Straight(build, new(front - OuterRail, 0, ShortChuteEnd), new(-161, 0, ShortChuteEnd), Vector3.UnitZ);
        AddPoles(build);
    }

    /// <summary>
    /// None stands between a live camera and the field. Beside the front straight, which is seen from both sides, they are deep in the infield, behind the
    /// cameras there; elsewhere they are beyond the outer rail.
    /// </summary>
    private static void AddPoles(SceneryBuilder build)
    {
        const float first = 75;
        for (int pole = 0; pole < 16; pole++)
        {
            float s = first + pole * RacePath.FURLONG_DISTANCE / 2;
            var foot = PathPoint(s, s < CoursePlan.Straight ? InnerRail - 20 : OuterRail + 2.2f);
            bool isInChute = FromTrack(foot) < 1;
            if (!isInChute) AddPole(build, foot, pole % 2 == 0 ? CourseTones.Red : CourseTones.Green);
        }
    }

    private static bool IsInChute(Vector3 place) =>
        place.X > 0 ? place.Z < -HalfStraight && place.X > MiddleX + Radius + InnerRail : place.Z > HalfStraight && place.Z < ShortChuteEnd;

    private static void Straight(SceneryBuilder build, Vector3 from, Vector3 to, Vector3 away)
    {
        var along = Vector3.Normalize(to - from);
        Run(build, (to - from).Length(), s => from + along * s, s => from + along * s + away);
    }

    /// <param name="behind">A line one unit from the rail, on the side away from the horses: the posts lean in from there.</param>
    private static void Run(SceneryBuilder build, float length, Func<float, Vector3> line, Func<float, Vector3> behind, Func<Vector3, bool>? stands = null)
    {
        int spans = (int)MathF.Round(length / PostSpacing);
        for (int span = 0; span < spans; span++)
        {
            if (!IsBuilt(span)) continue;
            Vector3 from = line(Way(span)) with { Y = RailHeight - Thickness }, to = line(Way(span + 1)) with { Y = RailHeight - Thickness };
            build.With(CourseTones.White).Tube(Thickness, 6, from, to + (to - from) * 0.004f);
            build.RodShadow(from, to, Thickness * 2.4f);
            AddPost(build, line(Way(span)), behind(Way(span)));
            if (span == 0 || !IsBuilt(span - 1)) RoundOff(from);
            if (span < spans - 1 && IsBuilt(span + 1)) continue;
            RoundOff(to);
            AddPost(build, line(Way(span + 1)), behind(Way(span + 1)));
        }

        // A tube is open at its ends.
        void RoundOff(Vector3 end) => build.With(CourseTones.White).Ball(end, Thickness);

        float Way(float span) => length * span / spans;
        bool IsBuilt(int span) => !IsInGateWay(line(Way(span + 0.5f)), margin: 1.4f) && (stands?.Invoke(line(Way(span + 0.5f))) ?? true);
    }

    private static void AddPost(SceneryBuilder build, Vector3 under, Vector3 behind)
    {
        Vector3 foot = At(0.6f, -0.1f), neck = At(0.58f, 1), head = At(0, RailHeight - Thickness);
        build.With(CourseTones.White).Tube(0.06f, 4, foot, neck, At(0.4f, 1.36f), head);
        build.RodShadow(foot with { Y = 0 }, head, 0.11f);

        Vector3 At(float back, float height) => Vector3.Lerp(under, behind, back) with { Y = height };
    }

    private static void AddPole(SceneryBuilder build, Vector3 foot, Color stripe)
    {
        const int stripes = 7;
        for (int i = 0; i < stripes; i++)
            build.With(i % 2 == 0 ? CourseTones.White : stripe)
                .Tube(0.15f, 8, foot with { Y = PoleHeight * i / stripes - 0.1f }, foot with { Y = PoleHeight * (i + 1) / stripes - 0.1f });
        build.With(CourseTones.Gold).Ball(foot with { Y = PoleHeight + 0.15f }, 0.32f);
        build.RodShadow(foot, foot with { Y = PoleHeight }, 0.3f);
    }
}
