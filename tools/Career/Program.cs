using System.Globalization;
using Klavern.Career;

// Career                     200 stables through four game years
// Career 50 24               50 stables, 24 months
// Career generations 40 12   40 owners who breed, through twelve game years with real action points
// Career goals               what a career should be like, beside what it is
// Career crash 100           kills a server under load 100 times and counts what is missing or twice there
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args.FirstOrDefault() == "crash")
{
    return await CrashTrial.Run(NumberAt(1, 100), Console.Out) ? 0 : 1;
}
if (args.FirstOrDefault() == "generations")
{
    await Generations.Run(NumberAt(1, 40), NumberAt(2, 12), Console.Out);
    return 0;
}
if (args.FirstOrDefault() == "goals")
{
    Goals.Run(Console.Out, args.ElementAtOrDefault(1));
    return 0;
}
CareerReport report = await Simulation.Run(NumberAt(0, 200), NumberAt(1, 48), Console.Out);
report.Print(Console.Out);
return report.Violations.IsEmpty ? 0 : 1;

int NumberAt(int place, int otherwise) => args.Length > place ? int.Parse(args[place], CultureInfo.InvariantCulture) : otherwise;
