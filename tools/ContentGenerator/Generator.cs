using Klavern.Server;

namespace Klavern.ContentGenerator;

public static class Generator
{
    /// <summary>Writes the rule files and the featured race into a content folder.</summary>
    public static void Write(string content, string translationFolder)
    {
        string folder = Path.Combine(content, "config");
        Directory.CreateDirectory(folder);
        var output = new Output(folder);
        var texts = new Texts(translationFolder);
        Calendar.Write(output);
        Economy.Write(output, texts);
        ShopOffers.Write(output, texts, Studs.Write(output));
        QuestLists.Write(output, texts);
        DailyBonus.Write(output, texts);
        News.Write(output, texts);
        LiveEvents.Write(output, texts);
        texts.Write(output);
        FeaturedRace.Write(Path.Combine(content, "featured-race"), new RuleBook(new ContentHost(content).Configuration));
    }
}
