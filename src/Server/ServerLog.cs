using System.Globalization;

namespace Klavern.Server;

/// <summary>
/// The server's own log beside the players' documents: one file, and the one before it. Whoever can reach the port can fill it, but not the disk.
/// </summary>
public sealed class ServerLog : IDisposable
{
    internal const long LargestSize = 4 * 1024 * 1024;
    private const int LongestLine = 8 * 1024;

    private readonly string _path;
    private StreamWriter? _writer;

    public ServerLog(string dataFolder)
    {
        Directory.CreateDirectory(dataFolder);
        _path = Path.Combine(dataFolder, "server.log");
    }

    /// <summary>Never fails: on a full disk the reply to the game matters more.</summary>
    public void Write(string line)
    {
        string stamp = DateTime.UtcNow.ToString("u", CultureInfo.InvariantCulture);
        lock (_path)
        {
            try
            {
                if (_writer?.BaseStream.Length > LargestSize) BeginAnew();
                _writer ??= new StreamWriter(new FileStream(_path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite)) { AutoFlush = true };
                _writer.WriteLine($"{stamp} {(line.Length > LongestLine ? line[..LongestLine] + " …" : line)}");
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException) { }
        }
    }

    /// <summary>Nor does it fail for the lines that found no room.</summary>
    public void Dispose()
    {
        lock (_path)
        {
            try { _writer?.Dispose(); }
            catch (IOException) { }
            _writer = null;
        }
    }

    private void BeginAnew()
    {
        _writer!.Dispose();
        _writer = null;
        File.Move(_path, _path + ".old", overwrite: true);
    }
}
