using Klavern;
using Klavern.ContentGenerator;

// Writes every rule file, then reads them all back as game and server do: ContentGenerator [content folder] [--check]
string content = args.FirstOrDefault(argument => !argument.StartsWith('-')) ?? "content";
HorseGenes.Register();
if (!args.Contains("--check"))
{
    Generator.Write(content, Path.Combine("content", "texts"));
    Console.WriteLine($"Wrote the rule files and the featured race to {Path.GetFullPath(content)}.");
}
IReadOnlyList<string> findings = Checker.Run(content);
foreach (string finding in findings) Console.WriteLine(finding);
Console.WriteLine(findings.Count == 0 ? "Every id, text, picture and range resolves." : $"{findings.Count} findings.");
return findings.Count == 0 ? 0 : 1;
