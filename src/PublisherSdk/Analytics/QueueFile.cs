using System.Text;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>A file of event records, one JSON object a line. A failure is logged and reported, never thrown.</summary>
internal sealed class QueueFile(string name)
{
    private readonly string _path = DataFolder.PathOf(VantorelSDK.FolderName, name);

    public long Size => new FileInfo(_path) is { Exists: true } file ? file.Length : 0;

    /// <summary>The records in the file, without what a kill cut short: one such line would make every batch unreadable for the collector.</summary>
    public List<string> Read()
    {
        try
        {
            return File.Exists(_path) ? [.. File.ReadLines(_path).Where(line => VtJson.ReadObject(line) != null)] : [];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            VtLogger.LogError($"{_path} file could not be loaded because \n {e.Message}");
            return [];
        }
    }

    public bool Append(IEnumerable<string> lines) => Write(() =>
    {
        Directory.CreateDirectory(Path.GetDirectoryName(_path)!);
        using var file = new FileStream(_path, FileMode.OpenOrCreate, FileAccess.ReadWrite);
        if (file.Length > 0)
        {
            file.Seek(-1, SeekOrigin.End);
            if (file.ReadByte() != '\n') file.WriteByte((byte)'\n');
        }
        file.Write(Join(lines));
    });

    /// <summary>Replaces all lines of the file, which goes when there are none.</summary>
    public bool Replace(IReadOnlyCollection<string> lines) => Write(() =>
    {
        if (lines.Count > 0) DataFolder.Replace(_path, Join(lines));
        else if (File.Exists(_path)) File.Delete(_path);
    });

    private static byte[] Join(IEnumerable<string> lines) => Encoding.UTF8.GetBytes(string.Concat(lines.Select(line => line + "\n")));

    private bool Write(Action change)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            VtLogger.LogError($"{_path} file could not be written to because \n {e.Message}");
            return false;
        }
    }
}
