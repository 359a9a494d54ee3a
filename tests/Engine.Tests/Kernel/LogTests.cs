/*
 * Checks what reaches the log, and that it survives trouble: a device without room, a crash, a
 * restart. EngineLog writes to the file that OpenFile named last, while TakeLog hands over the
 * lines even when the file took none. Crashes are played out in a child process running
 * CrashingProgram, whose file is read once it has ended. Tests that open a file point the log at a
 * null device afterwards, because that choice outlives the test.
 */
using System.Diagnostics;
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class LogTests : EngineTest
{
    [Fact]
    public void AFullDiskDoesNotEndTheGame()
    {
        if (!File.Exists("/dev/full")) return;
        EngineLog.OpenFile("/dev/full");
        EngineLog.Warning("no room");
        EngineLog.Warning("still none");
        Assert.Equal(["no room", "still none"], TakeLog());
        EngineLog.OpenFile("/dev/null");
    }

    [Theory]
    [InlineData("on the main thread")]
    [InlineData("on a thread of its own")]
    [InlineData("on the thread pool")]
    [InlineData("in a method that nobody can wait for")]
    [InlineData(CrashingProgram.Forgotten)]
    [InlineData(CrashingProgram.Early, "crash.txt")]
    public void AFailureLeavesItsTraceAfterTheRunsBefore(string place, string log = "log.txt")
    {
        string folder = Directory.CreateTempSubdirectory("klavern-crash-").FullName, file = Path.Combine(folder, log);
        File.WriteAllText(file, "the run before");
        using var process = Process.Start(new ProcessStartInfo("dotnet", [typeof(CrashingProgram).Assembly.Location, place, folder])
        {
            RedirectStandardError = true, RedirectStandardOutput = true,
        })!;
        // Reading the error stream to its end before waiting keeps the child from blocking on a
        // full pipe.
        process.StandardError.ReadToEnd();
        process.WaitForExit();
        Assert.Equal(place == CrashingProgram.Forgotten, process.ExitCode == 0);
        // (?s) lets the dot cross line ends, so one pattern checks the order in the whole file:
        // old text, message, stack trace.
        Assert.Matches("(?s)^the run before.*A horse has thrown its rider.*CrashingProgram.Fail", File.ReadAllText(file));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void TheLogStillHasTheRunThatCrashed()
    {
        string folder = Directory.CreateTempSubdirectory("klavern-log").FullName, path = Path.Combine(folder, "log.txt");
        foreach (string word in (string[])["crashed", "started again"])
        {
            EngineLog.OpenFile(path);
            EngineLog.Information(word);
        }
        EngineLog.OpenFile(OperatingSystem.IsWindows() ? "NUL" : "/dev/null");
        Assert.Matches("(?s)crashed.*started again", File.ReadAllText(path));
        if (!OperatingSystem.IsWindows()) Directory.Delete(folder, recursive: true); // there an open file cannot be deleted
    }

    [Fact]
    public void ALoggerKeepsItsLastErrorWithTheDetailsOfTheException()
    {
        var logger = new EngineLogger("Test");
        logger.Error("first");
        logger.Warning("a warning");
        Assert.Equal("[Test] first", logger.LastError);

        // The line in the log comes from the exception's message, not from the second argument;
        // LastError adds the type and details.
        logger.HandledException(new InvalidOperationException("second"), "not written");
        Assert.StartsWith("[Test] second\nInvalidOperationException\n", logger.LastError);
        Assert.Equal(["[Test] first", "[Test] a warning", "[Test] second"], TakeLog());

        // TakeLog emptied the log above, so this line stands first, and a logger without a name
        // adds no prefix.
        new EngineLogger().Exception(new InvalidOperationException("third"));
        Assert.Equal("third", TakeLog()[0]);
    }
}
