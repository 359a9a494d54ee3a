using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>A race's ambient sound, which follows the picture: hooves as near as the live camera, and a crowd that rises as the field comes home.</summary>
public sealed class RaceSounds : Component
{
    /// <summary>Hooves are at their loudest up to this distance, and never quite gone.</summary>
    public float NearHooves = 45;
    public float FarHooves = 0.3f;

    /// <summary>The crowd rises over so many furlongs, and roars so many before the post.</summary>
    public float RisesOver = 1.5f;
    public float RoarsAt = 0.2f;
    public float CalmCrowd = 0.2f;

    public float ChangePerSecond = 3;

    private float _hooves = 1, _crowd;
    private bool _hasRoared;

    /// <summary>They're off: hooves, the bell, and the rain if it falls.</summary>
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
        if (track is not { Simulator.IsPlaying: true, Coordinator.SortedHorses: [.., var first], Director.CurrentCamera: { } camera }) return;
        var leader = track.Coordinator.Controllers[first];
        float range = Vector3.Distance(camera.Node.Position, leader.Node.Position);
        float furlongsLeft = leader.Motion.Furlongs - leader.Distance / RacePath.FURLONG_DISTANCE;
        float share = MathF.Min(1, ChangePerSecond * (float)Clock.UnscaledDelta);
        _hooves = float.Lerp(_hooves, Math.Clamp(MathF.Sqrt(NearHooves / range), FarHooves, 1), share);
        _crowd = float.Lerp(_crowd, float.Lerp(1, CalmCrowd, MathF.Min(1, MathF.Abs(furlongsLeft) / RisesOver)), share);
        Racecourse.Excitement = (_crowd - CalmCrowd) / (1 - CalmCrowd);
        AudioManager.Instance?.MixRace(_hooves, _crowd);
        if (_hasRoared || furlongsLeft > RoarsAt) return;
        _hasRoared = true;
        AudioManager.Instance?.PlayRaceRoar();
    }

    protected override void OnDestroyed() => Racecourse.Excitement = 0;
}
