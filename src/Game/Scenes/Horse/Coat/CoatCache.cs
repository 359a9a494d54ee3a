using System.Security.Cryptography;
using System.Text;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The disk cache of finished coats, packed for the card. A start reads the coats that it shows a hundred times faster than it paints them.</summary>
/// <param name="most">Beyond this many files those unused longest are deleted.</param>
internal sealed class CoatCache(string folder, int most)
{
    private const string Ending = ".coat";

    /// <summary>A coat's file name: a hash of all that the coat is painted from, so horses that differ only in mane or tail share a file.</summary>
    public static string NameOf(Color ground, IEnumerable<KeyValuePair<string, Color>> layers)
    {
        var recipe = layers.Prepend(new("", ground)).Select(layer => FormattableString.Invariant(
            $"{layer.Key} {layer.Value.R} {layer.Value.G} {layer.Value.B} {layer.Value.A}"));
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join(';', recipe))), 0, 12);
    }

    public Scratch<byte>? Find(string name)
    {
        var blocks = MadeFiles.TryRead(PathOf(name), reader => reader.ReadScratch<byte>());
        if (blocks != null) Tidy(() => File.SetLastWriteTimeUtc(PathOf(name), DateTime.UtcNow));
        return blocks;
    }

    public void Keep(string name, Memory<byte> blocks)
    {
        if (!MadeFiles.TryWrite(PathOf(name), writer => writer.WriteArray<byte>(blocks.Span))) return;
        Tidy(() =>
        {
            foreach (string old in Directory.GetFiles(folder, "*" + Ending).OrderByDescending(File.GetLastWriteTimeUtc).Skip(most)) File.Delete(old);
        });
    }

    private string PathOf(string name) => Path.Combine(folder, name + Ending);

    private static void Tidy(Action change)
    {
        try { change(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // another run of the game has the file, or has deleted it
    }
}
