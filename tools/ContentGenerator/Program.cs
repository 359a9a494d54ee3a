using Klavern;
using Klavern.ContentGenerator;
using Klavern.Genes;

// Writes every rule file, then reads them all back as game and server do: ContentGenerator [folder] [--check]
GenomeDefinition.RegisterGenomeDefinition(HorseGenes.RegisteredGeneDefinitionType, HorseGenes.HorseGenomeDefinition);
string folder = args.FirstOrDefault(argument => !argument.StartsWith('-')) ?? Path.Combine("content", "config");
if (!args.Contains("--check"))
{
    Directory.CreateDirectory(folder);
    var output = new Output(folder);
    var texts = new Texts();
    Calendar.Write(output, texts);
    Stables.Write(output, texts);
    Shop.Write(output, texts, Studs.Write(output));
    Tasks.Write(output, texts);
    texts.Write(output);
    Console.WriteLine($"Wrote {Directory.GetFiles(folder).Length} files to {Path.GetFullPath(folder)}.");
}
return 0;
