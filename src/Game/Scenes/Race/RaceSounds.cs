using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>
/// A race's ambient sound, which follows the picture: hooves as near as the live camera, and stands that rise as the field comes home. In slow motion
/// all of it grows deep and slow, in a pause it holds.
/// </summary>
public sealed class RaceSounds : Component
{
    /// <summary>
    /// The distance up to which hooves are at their loudest, and how loud they are at least, however far away. On the way home the least rises, too, against
    /// the crowd.
    /// </summary>
    public float NearHooves = 45;
    public float FarHooves = 0.45f;

    /// <summary>The last furlongs, over which hooves and crowd rise, and how many are left at each roar of the crowd.</summary>
    public float RisesOver = 1.5f;
    public float[] RoarsAt = [0.9f, 0.5f, 0.12f];
    public float CalmCrowd = 0.2f;

    /// <summary>The furlongs between two roars at least: the crowd also roars for a new leader.</summary>
    public float BetweenRoars = 0.15f;

    /// <summary>The slowest and the fastest pace at which the sound is played; beyond them hooves are no longer hooves.</summary>
    public float SlowestPace = 0.35f, FastestPace = 2;

    /// <summary>How loud the crowd is in slow motion, when the stands hold their breath.</summary>
    public float HushedCrowd = 0.45f;

    public float ChangePerSecond = 3;

    private float _hooves = 1, _crowd, _lastRoar = float.PositiveInfinity;
    private int _roars;
    private Horse? _leader;

    /// <summary>Starts the race's sounds: hooves, the bell, and the rain if it falls.</summary>
    public static void PlayStart(RaceConditions conditions)
    {
        if (AudioManager.Instance is not { } audio) return;
        audio.PlayGallopSound();
        audio.PlayGateOpenSound();
        if (conditions.Weather == WeatherConditions.RAINY) audio.PlayRain();
    }

    protected override void OnFrame()
    {
        var track = RacetrackManager.Instance;
        if (track is not { Simulator: { IsPlaying: true } clock, Coordinator.SortedHorses: [.., var first], Director.CurrentCamera: { } camera }) return;
        var leader = track.Coordinator.Controllers[first];
        float range = Vector3.Distance(camera.Node.Position, leader.Node.Position);
        float furlongsLeft = leader.Motion.Furlongs - leader.Distance / RacePath.FURLONG_DISTANCE;
        float share = MathF.Min(1, ChangePerSecond * (float)Clock.UnscaledDelta);
        float nearHome = 1 - MathF.Min(1, MathF.Abs(furlongsLeft) / RisesOver);
        _hooves = float.Lerp(_hooves, Math.Clamp(MathF.Sqrt(NearHooves / range), float.Lerp(FarHooves, 1, nearHome), 1), share);
        _crowd = float.Lerp(_crowd, float.Lerp(CalmCrowd, 1, nearHome), share);
        Racecourse.Excitement = (_crowd - CalmCrowd) / (1 - CalmCrowd);
        float pace = (float)(clock.PlaybackSpeed * Clock.TimeScale), crowd = _crowd * float.Lerp(HushedCrowd, 1, MathF.Min(1, pace));
        AudioManager.Instance?.MixRace(_hooves, crowd, pace == 0 ? 0 : Math.Clamp(pace, SlowestPace, FastestPace));
        Roar(first, furlongsLeft);
    }

    /// <summary>The crowd's roar, each time a little higher. A race that was skipped to its end has one roar for all that it left out.</summary>
    private void Roar(Horse leader, float furlongsLeft)
    {
        bool hasNewLeader = leader != _leader;
        _leader = leader;
        int due = _roars;
        while (due < RoarsAt.Length && furlongsLeft <= RoarsAt[due]) due++;
        if (due == 0 || furlongsLeft < 0 || _lastRoar - furlongsLeft < BetweenRoars || (due == _roars && !hasNewLeader)) return;
        (_roars, _lastRoar) = (due, furlongsLeft);
        AudioManager.Instance?.PlayRaceRoar(pitch: 0.9f + 0.05f * due);
    }

    protected override void OnDestroyed() => Racecourse.Excitement = 0;
}
