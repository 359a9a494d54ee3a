using System.Text;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>
/// Hands a deep link from one start of the game to the one that runs, through a folder of the player's data. A start leaves its link there before it
/// knows whether it will be the one that runs.
/// </summary>
public sealed class LinkInbox : Component
{
    private const double SecondsBetweenLooks = 0.3;
    private const string Ending = ".link";

    private readonly string _folder = Folder;

    private static string Folder => DataFolder.PathOf("links");

    public static void Leave(string link) => DataFolder.Replace(Path.Combine(Folder, Guid.CreateVersion7() + Ending), Encoding.UTF8.GetBytes(link));

    protected override void OnCreate() => StartRoutine(Watch());

    private IEnumerator<Wait?> Watch()
    {
        while (true)
        {
            foreach (string link in Take()) NativeUtils.ReceiveLink(link);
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
