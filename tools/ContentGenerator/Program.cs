using Klavern;
using Klavern.ContentGenerator;
using Klavern.Server;

// Writes every rule file, then reads them all back as game and server do: ContentGenerator [content folder] [--check]
string content = args.FirstOrDefault(argument => !argument.StartsWith('-')) ?? "content";
HorseGenes.Register();
if (!args.Contains("--check"))
{
    string folder = Path.Combine(content, "config");
    Directory.CreateDirectory(folder);
    var output = new Output(folder);
    var texts = new Texts();
    Calendar.Write(output, texts);
    Economy.Write(output, texts);
    ShopOffers.Write(output, texts, Studs.Write(output));
    QuestLists.Write(output, texts);
    DailyBonus.Write(output, texts);
    News.Write(output, texts);
    texts.Write(output);
    FeaturedRace.Write(Path.Combine(content, "featured-race"), new RuleBook(new ContentHost(content).Configuration));
    Console.WriteLine($"Wrote the rule files and the featured race to {Path.GetFullPath(content)}.");
}
IReadOnlyList<string> findings = Checker.Run(content);
foreach (string finding in findings) Console.WriteLine(finding);
Console.WriteLine(findings.Count == 0 ? "Every id, text, picture and range resolves." : $"{findings.Count} findings.");
return findings.Count == 0 ? 0 : 1;
