/*
 * Checks sound at three levels. An AudioSource plays clips through the game loop, in frames of a
 * sixtieth of a second; a Voice mixes itself into a buffer without any loop; and PackedSamples
 * turns samples into bytes and back. Clips hold pairs of left and right samples. The mix is
 * examined either through Mixed, which returns both ends of one buffer, or by recording it to a
 * file.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public class SoundTests : EngineTest
{
    private static readonly short[] OneSecond = new short[AudioClip.Rate * 2];

    [Fact]
    public void AClipEndsAfterItsLengthAndALoopGoesOn()
    {
        var source = new Node("speaker").AddComponent<AudioSource>();
        source.Clip = new AudioClip("second", OneSecond);
        source.Play();
        // 58 frames are 0.97 s and 62 are 1.03 s, on either side of the clip's one second.
        Frames(58);
        Assert.True(source.IsPlaying);
        Frames(4);
        Assert.False(source.IsPlaying);

        source.Loops = true;
        source.Play();
        Frames(200);
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void WhatIsAskedForTooEarlyPlaysWhenItLoopsAndIsSkippedWhenItDoesNot()
    {
        var samples = new TaskCompletionSource<short[]>();
        AudioSource effect = new Node("effect").AddComponent<AudioSource>(), music = new Node("music").AddComponent<AudioSource>();
        effect.Clip = music.Clip = new AudioClip("late", samples.Task);
        music.Loops = true;
        effect.Play();
        music.Play();
        Frames(5);
        Assert.True(effect.IsPlaying);
        // Somewhere between 5 and 35 frames, a sound that does not loop is given up; a loop goes
        // on waiting.
        Frames(30);
        Assert.False(effect.IsPlaying);
        Assert.True(music.IsPlaying);

        samples.SetResult(OneSecond);
        // Without the loop the clip must still last its full second from here, so the wait has not
        // used any of it up.
        music.Loops = false;
        Frames(58);
        Assert.True(music.IsPlaying);
        Frames(4);
        Assert.False(music.IsPlaying);
    }

    [Fact]
    public void AVoiceKeepsItsVolumeAndFadesWhenItIsCutOff()
    {
        var steady = new short[AudioClip.Rate * 2];
        Array.Fill(steady, (short)10000);
        var voice = new Voice(new AudioClip("steady", steady), volume: 1, loops: false);
        Assert.Equal((10000, 10000), Mixed(voice));
        Assert.Equal((2500, 2500), Mixed(new Voice(new AudioClip("quiet", steady), volume: 0.25f, loops: false)));
        voice.IsPaused = true;
        // Pausing fades over one buffer: this one starts near full volume and the next is silent.
        // Resuming fades in the same way.
        Assert.InRange(Mixed(voice).First, 9900, 10000);
        Assert.Equal((0, 0), Mixed(voice));
        voice.IsPaused = false;
        Assert.InRange(Mixed(voice).First, 0, 100);
        voice.Stop();
        // A stopped voice is done after one more buffer, in which it fades; dropping it earlier
        // would cut the sound off abruptly.
        Assert.False(voice.IsDone);
        Assert.InRange(Mixed(voice).Last, 0, 100);
        Assert.True(voice.IsDone);
    }

    [Fact]
    public void PitchIsPaceAndNoneHoldsTheSound()
    {
        var rising = new short[4000];
        // Both samples of a pair hold the pair's number, so a mixed value tells the position in
        // the clip.
        for (int i = 0; i < rising.Length; i++) rising[i] = (short)(i / 2);
        var voice = new Voice(new AudioClip("rising", rising), volume: 1, loops: true, pitch: 1.5f);
        // The buffer holds 512 pairs; the last is read at 511 * 1.5 = 766.5, between two samples,
        // so its value is interpolated.
        Assert.Equal((0, 511 * 1.5f), Mixed(voice));
        voice.Pitch = 0;
        Mixed(voice);
        Assert.Equal((0, 0), Mixed(voice));
        voice.Pitch = 1;
        Mixed(voice);
        var (first, last) = Mixed(voice);
        Assert.Equal(511, last - first, 0.1);
        // The first buffer moved on by 768 pairs, and at pitch 0 the position stood still. If the
        // buffer after each change of pitch glides evenly to the new pace, the two add about 384
        // and 256, which gives 1408, within the range of 1024 to 1536.
        Assert.InRange(first, 512 * 2, 512 * 3);
    }

    /// <summary>Heard in a recording of the mix.</summary>
    [Fact]
    public void WhatIsLaidOverAClipObeysItsSource()
    {
        var steady = new short[AudioClip.Rate * 2];
        Array.Fill(steady, (short)10000);
        var source = new Node("speaker").AddComponent<AudioSource>();
        string folder = Directory.CreateTempSubdirectory("klavern-sound-").FullName, file = Path.Combine(folder, "mix.wav");
        Mixer.Record(file);
        source.PlayOneShot(new AudioClip("steady", steady), volume: 0.5f);
        // Expected levels are 10000 * 0.5 = 5000 at the source's full volume and 5000 * 0.8 = 4000
        // later. Play leaves the laid-over sound alone, while Pause and Stop silence it.
        Action[] changes = [() => { }, () => source.Volume = 0, () => source.Volume = 0.8f, source.Pause, source.Resume, source.Play, source.Stop];
        foreach (var change in changes)
        {
            change();
            Frames(6);
        }
        Mixer.Record(null);
        byte[] bytes = File.ReadAllBytes(file);
        // 44 bytes of WAV header come first, and a pair of 16-bit samples takes 4, so each stretch
        // is rounded down to whole pairs. The sample is then read 8 bytes before the stretch ends,
        // when the fade that a change causes is over.
        int step = (bytes.Length - 44) / changes.Length / 4 * 4;
        Assert.Equal([5000, 0, 4000, 0, 4000, 4000, 0], changes.Select((_, i) => (int)BitConverter.ToInt16(bytes, 44 + (i + 1) * step - 8)));
        string[] notes = [.. File.ReadAllLines(Path.ChangeExtension(file, "txt")).Select(line => line.Trim()).Where(line => line.Contains("steady"))];
        Assert.Equal(["0.00 begins steady, volume 0.50, pitch 1.00", "0.62 ends   steady"], notes);
        Directory.Delete(folder, recursive: true);
    }

    private static (float First, float Last) Mixed(Voice voice)
    {
        var buffer = new float[1024];
        voice.MixInto(buffer);
        return (buffer[0], buffer[^1]);
    }

    [Fact]
    public void AClipThatCouldNotBeMadeDoesNotKeepItsSourceBusy()
    {
        var source = new Node("speaker").AddComponent<AudioSource>();
        source.Clip = new AudioClip("broken", Task.FromException<short[]>(new IOException()));
        source.Loops = true;
        source.Play();
        Frames(1);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void PackedSamplesComeBackUnchangedAndDamagedOnesAreRefused()
    {
        var random = new Random(5);
        var samples = new short[20002];
        for (int i = 0; i < samples.Length; i++) samples[i] = (short)(12000 * Math.Sin(i * 0.01) + random.Next(-40, 40));
        // Neighbours can jump by 65,535 here, more than a short holds.
        for (int i = 5000; i < 5040; i++) samples[i] = random.Next(2) == 0 ? short.MinValue : short.MaxValue;

        byte[] packed = PackedSamples.Pack(samples);
        Assert.Equal(samples, PackedSamples.Unpack(packed));
        // That is 1.4 bytes a sample against the 2 of a short, so packing must save over 30
        // percent despite the noise.
        Assert.True(packed.Length < samples.Length * 1.4);
        Assert.Throws<InvalidDataException>(() => PackedSamples.Unpack(packed[..^100]));
        Assert.Throws<InvalidDataException>(() => PackedSamples.Unpack([0xff, 0xff, 0xff, 0xff]));
        Assert.Empty(PackedSamples.Unpack(PackedSamples.Pack([])));
    }
}
