using System.Globalization;

namespace Klavern.Server;

/// <summary>The server's own log: one file beside the players' documents, started anew when it has grown large.</summary>
public sealed class ServerLog : IDisposable
{
    private const long LargestSize = 4 * 1024 * 1024;
    private readonly StreamWriter _writer;

    public ServerLog(string dataFolder)
    {
        Directory.CreateDirectory(dataFolder);
        string path = Path.Combine(dataFolder, "server.log");
        if (File.Exists(path) && new FileInfo(path).Length > LargestSize) File.Delete(path);
        _writer = new StreamWriter(new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite)) { AutoFlush = true };
    }

    /// <summary>Never fails: on a full disk the reply to the game matters more.</summary>
    public void Write(string line)
    {
        string stamp = DateTime.UtcNow.ToString("u", CultureInfo.InvariantCulture);
        try
        {
            lock (_writer) _writer.WriteLine($"{stamp} {line}");
        }
        catch (IOException) { }
    }

    /// <summary>Nor does it fail for the lines that found no room.</summary>
    public void Dispose()
    {
        try
        {
            lock (_writer) _writer.Dispose();
        }
        catch (IOException) { }
    }
}
