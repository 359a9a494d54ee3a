/*
 * Records the sound of a race and reads the crowd's cheers back from the notes written beside the
 * recording. The constructor needs its order: clips and audio manager first, then the race, and
 * the recording just before the start, so that noted times count from there. Each test then plays
 * or skips the race and calls Roars last.
 */
using System.Globalization;
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>What the stands do, as a recording of the race notes it.</summary>
public class RaceSoundsTests : TrackRun
{
    private const int Furlongs = 5;
    private readonly string _folder = Directory.CreateTempSubdirectory("klavern-race-").FullName;
    private readonly RaceResult _race;

    public RaceSoundsTests()
    {
        foreach (var sound in Enum.GetValues<Sound>()) Assets.StandIn("Sounds/" + sound, new AudioClip(sound.ToString(), new short[AudioClip.Rate]));
        new Node("AudioManager").AddComponent<AudioManager>();
        _race = Load(Furlongs);
        Mixer.Record(Path.Combine(_folder, "race.wav"));
        RaceSounds.PlayStart(_race.Race.Conditions);
        Track.StartRace();
    }

    [Fact]
    public void TheyRoarThreeTimesOnTheWayHomeHoweverLongAPauseWas()
    {
        RunTo(20);
        Track.Simulator!.SetPlaybackSpeed(0);
        Pass(5);
        Track.Simulator.SetPlaybackSpeed(1);
        RunTo(_race.WinningTime);
        var winner = new RunnerMotion(_race.Results[0].Result.FurlongTimes);
        // The recording ran on through the 5 second pause, so a cheer noted at 45 belongs to race
        // second 40. The winner's distance then gives the furlongs still to go.
        double[] left = [.. Roars().Select(second => Furlongs - winner.DistanceAt(second - 5) / RacePath.FURLONG_DISTANCE)];
        Assert.Equal(3, left.Length);
        Assert.All(left.Zip([0.9, 0.5, 0.12]), pair => Assert.Equal(pair.Second, pair.First, 0.03));
    }

    [Fact]
    public void ARaceThatWasSkippedToItsEndHasOneRoarForAllThatItLeftOut()
    {
        RunTo(5);
        Track.SkipToEnd();
        Pass(0.5);
        // The skip jumps past the places where the crowd would have cheered, and these must not be
        // made up for one by one.
        Assert.Single(Roars());
    }

    /// <summary>In seconds since the start.</summary>
    private double[] Roars()
    {
        // Recording to null ends the recording before its notes are read. The folder is deleted
        // afterwards, so a test can call this once.
        Mixer.Record(null);
        string[] notes = File.ReadAllLines(Path.Combine(_folder, "race.txt"));
        Directory.Delete(_folder, recursive: true);
        return [.. notes.Where(note => note.Contains("begins CROWD_CHEER")).Select(note => double.Parse(note[..8], CultureInfo.InvariantCulture))];
    }
}
