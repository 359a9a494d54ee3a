/*
 * Checks files that can be made again when lost. MadeFiles.TryWrite and TryRead must give back the
 * same data or null, ReadOrMake must fill a missing file and find its pictures, and
 * CacheFolders.Use must clear away half-made files that are not held open. Each test works in a
 * temporary folder of its own, which Dispose removes except on Windows.
 */
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern.Tests;

public sealed class MadeFilesTests : IDisposable
{
    private static readonly int[] Made = [.. Enumerable.Range(0, 100_003)];

    private readonly string _folder = Directory.CreateTempSubdirectory("klavern-made").FullName;

    public void Dispose()
    {
        if (!OperatingSystem.IsWindows()) Directory.Delete(_folder, recursive: true); // there a version in use cannot be deleted
    }

    [Fact]
    public void ADamagedFileIsMadeAnew()
    {
        string path = Path.Combine(_folder, "file");
        Assert.True(MadeFiles.TryWrite(path, writer => writer.WriteArray<int>(Made)));
        byte[] whole = File.ReadAllBytes(path);
        Assert.Equal(Made, Read());

        // Flipping a single bit in the first, middle and last byte shows that damage at either end
        // or in between is noticed.
        foreach (int place in (int[])[0, whole.Length / 2, whole.Length - 1])
        {
            byte[] damaged = [.. whole];
            damaged[place] ^= 1;
            Keep(damaged);
        }
        // The length can be wrong too, or right with nothing but zeros inside; this must read as
        // null, not throw.
        Keep(whole[..^1]);
        Keep(new byte[whole.Length]);
        Keep([]);

        void Keep(byte[] damaged)
        {
            File.WriteAllBytes(path, damaged);
            Assert.Null(Read());
        }

        int[]? Read() => MadeFiles.TryRead(path, reader => reader.ReadArray<int>());
    }

    [Fact]
    public void ALazyBitmapFindsItsPixelsAgainEvenWhenItsFileIsDeleted()
    {
        string path = Path.Combine(_folder, "pictures");
        var picture = new Bitmap(3, 2, [.. Enumerable.Range(1, 6).Select(grey => new Color32((byte)grey, 0, 0))]);
        // The file does not exist yet, so the pictures are made and written one after another;
        // Read must therefore call Find as often as pictures were written.
        var made = MadeFiles.ReadOrMake(path, Read, () => [picture, picture], static (pictures, writer) =>
        {
            foreach (var each in pictures) each.Write(writer);
        });
        // No pixels have been asked for yet, so lazy.Read below has to get them without the path.
        File.Delete(path);

        foreach (var lazy in made)
        {
            var pixels = new Color32[lazy.Width * lazy.Height];
            lazy.Read(pixels);
            Assert.Equal((3, 2), (lazy.Width, lazy.Height));
            Assert.Equal(picture.Pixels, pixels);
        }

        static LazyBitmap[] Read(BinaryReader reader) => [LazyBitmap.Find(reader), LazyBitmap.Find(reader)];
    }

    [Fact]
    public void WhatAKilledProcessLeftHalfMadeIsDeletedButNotWhatIsInTheMaking()
    {
        string folder = Directory.CreateDirectory(Path.Combine(_folder, "version")).FullName;
        string abandoned = Path.Combine(folder, "model.1" + MadeFiles.Unfinished), inTheMaking = Path.Combine(folder, "model.2" + MadeFiles.Unfinished);
        File.WriteAllText(abandoned, "half");
        // The open handle is what tells the two files apart: it stands for a process still
        // writing, so it must last until after the check.
        using (File.Create(inTheMaking))
        {
            CacheFolders.Use(_folder, "version");
            Assert.Equal((false, true), (File.Exists(abandoned), File.Exists(inTheMaking)));
        }
    }
}
