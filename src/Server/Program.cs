/*
 * Runs the game server as a console process until SIGINT or SIGTERM arrives. TryStart yields the
 * server, or null for a failure it has reported, which ends the process with code 1. Otherwise the
 * main flow waits for the task that Stop completes, then shuts the server down and returns 0.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text.Json;
using Klavern;
using Klavern.Server;

// The server on its own: Klavern.Server [data folder] [port] [content folder] [file with development settings]
string home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
string dataFolder = args.ElementAtOrDefault(0) ?? Path.Combine(home, "KlavernTurf", "server");
// Registered before the port is parsed, so a port that is not a number is logged too; Note needs
// the data folder, which is why that comes first.
AppDomain.CurrentDomain.UnhandledException += (_, e) => Note(e.ExceptionObject);
TaskScheduler.UnobservedTaskException += (_, e) => Note(e.Exception);
int port = int.Parse(args.ElementAtOrDefault(1) ?? "5000", System.Globalization.CultureInfo.InvariantCulture);

// Sign-in and receipts are not for every user of the machine: without a key that the caller chose, nobody has the right one.
string publisherKey = Environment.GetEnvironmentVariable("KLAVERN_PUBLISHER_KEY") is { Length: > 0 } key ? key : RandomNumberGenerator.GetHexString(32);
var settings = new ServerSettings { PublisherApiKey = publisherKey };
if (args.ElementAtOrDefault(2) is { } contentFolder) settings = settings with { ContentFolder = contentFolder };
if (args.ElementAtOrDefault(3) is { } settingsFile)
    settings.Development = JsonSerializer.Deserialize<DevelopmentSettings>(File.ReadAllText(settingsFile), JsonSerializerOptions.Web)!;

await using LocalServer? server = TryStart();
if (server is null) return 1;
Console.WriteLine($"Klavern Turf server at {server.BaseAddress}");
var stop = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
await stop.Task;
await server.StopAsync();
return 0;

LocalServer? TryStart()
{
    // Only these failures become a short message; others pass through to the handler that logs
    // them.
    try { return LocalServer.Start(dataFolder, settings, port); }
    catch (Exception problem) when (problem is DamagedDataException or NoPortException or IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine(problem.Message);
        return null;
    }
}

void Note(object failure)
{
    using var log = new ServerLog(dataFolder);
    log.Write($"{failure}");
}

void Stop(PosixSignalContext signal)
{
    // Keeps the signal from ending the process at once, so that StopAsync gets to run.
    signal.Cancel = true;
    // A second signal finds the task completed; SetResult would throw then.
    stop.TrySetResult();
}
