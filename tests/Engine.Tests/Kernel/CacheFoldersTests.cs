/*
 * Fills a temporary cache with dated version folders and checks which of them remain once a new
 * version is taken into use.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class CacheFoldersTests
{
    [Fact]
    public void OldVersionsGoUnlessTheyAreInUse()
    {
        string cache = Directory.CreateTempSubdirectory("klavern-cache").FullName;
        CacheFolders.Use(cache, "0");
        for (int version = 0; version < CacheFolders.VersionsKept + 2; version++)
        {
            string folder = Directory.CreateDirectory(Path.Combine(cache, $"{version}")).FullName;
            File.WriteAllText(Path.Combine(folder, "model"), "");
            // The date is set after the file is written, because adding a file would renew the
            // folder's time.
            Directory.SetLastWriteTimeUtc(folder, DateTime.UnixEpoch.AddDays(version));
        }

        CacheFolders.Use(cache, "new");

        // Version 0 is the oldest but still in use, so 1 and 2 go.
        Assert.Equal(["0", "3", "4", "5", "6", "7", "8", "9", "new"], Directory.GetDirectories(cache).Select(Path.GetFileName).Order());
        Assert.True(File.Exists(Path.Combine(cache, "0", "model")));
        if (!OperatingSystem.IsWindows()) Directory.Delete(cache, recursive: true);
    }
}
