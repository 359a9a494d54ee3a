using System.Globalization;

namespace Klavern.Engine;

/// <summary>All that the player hears, as a WAV file. The text file beside it has a line for each sound that begins or ends.</summary>
internal sealed class MixRecording(string path) : IDisposable
{
    private readonly WaveFile _sound = new(path);
    private readonly StreamWriter _notes = new(Path.ChangeExtension(path, "txt")) { AutoFlush = true };
    private long _frames;

    public void Add(ReadOnlySpan<short> samples)
    {
        _sound.Write(samples);
        _frames += samples.Length / 2;
    }

    public void NoteBegin(Voice voice) => Note(string.Create(CultureInfo.InvariantCulture,
        $"begins {voice.Clip?.Name}{(voice.Loops ? " in a loop" : "")}, volume {voice.Volume:0.00}, pitch {voice.Pitch:0.00}"));

    public void NoteEnd(Voice voice) => Note($"ends   {voice.Clip?.Name}");

    public void Dispose()
    {
        _sound.Dispose();
        _notes.Dispose();
    }

    private void Note(string text) => _notes.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{(double)_frames / AudioClip.Rate,7:0.00} {text}"));
}
