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
    int kills = args.Length > 1 ? int.Parse(args[1]) : 100;
    return await CrashTrial.Run(kills, Console.Out) ? 0 : 1;
}
if (args.FirstOrDefault() == "generations")
{
    await Generations.Run(args.Length > 1 ? int.Parse(args[1]) : 40, args.Length > 2 ? int.Parse(args[2]) : 12, Console.Out);
    return 0;
}
if (args.FirstOrDefault() == "goals")
{
    Goals.Run(Console.Out, args.ElementAtOrDefault(1));
    return 0;
}
int stables = args.Length > 0 ? int.Parse(args[0]) : 200, months = args.Length > 1 ? int.Parse(args[1]) : 48;
CareerReport report = await Simulation.Run(stables, months, Console.Out);
report.Print(Console.Out);
return report.Violations.IsEmpty ? 0 : 1;
