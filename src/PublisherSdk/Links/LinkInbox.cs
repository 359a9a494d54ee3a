using System.Text;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>
/// Hands a deep link from one start of the game to the one that runs, through a folder of the player's data. A start leaves its link there before it
/// knows whether it will be the one that runs. Whoever starts the game again wants to see it, so its window comes to the front; without a link, that is
/// all.
/// </summary>
public sealed class LinkInbox : Component
{
    private const double SecondsBetweenLooks = 0.3;
    private const string Ending = ".link";

    private readonly string _folder = Folder;

    private static string Folder => DataFolder.PathOf("links");

    /// <returns>The file in which it lies until it is taken.</returns>
    public static string Leave(string link)
    {
        string file = Path.Combine(Folder, Guid.CreateVersion7() + Ending);
        DataFolder.Replace(file, Encoding.UTF8.GetBytes(link));
        return file;
    }

    protected override void OnCreate() => StartRoutine(Watch());

    private IEnumerator<Wait?> Watch()
    {
        while (true)
        {
            foreach (string link in Take())
            {
                GameWindow.ComeToFront();
                if (link.Length > 0) NativeUtils.ReceiveLink(link);
            }
            yield return Wait.RealSeconds(SecondsBetweenLooks);
        }
    }

    private List<string> Take()
    {
        List<string> links = [];
        try
        {
            foreach (string file in Directory.Exists(_folder) ? Directory.GetFiles(_folder, "*" + Ending).Order(StringComparer.Ordinal).ToArray() : [])
            {
                string link = File.ReadAllText(file);
                File.Delete(file);
                links.Add(link);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            VtLogger.LogWarning("A link could not be taken: " + e.Message);
        }
        return links;
    }
}
