using System.Globalization;
using Klavern.Career;

// Career                     200 stables through four game years
// Career 50 24               50 stables, 24 months
// Career crash 100           kills a server under load 100 times and counts what is missing or twice there
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args.FirstOrDefault() == "crash")
{
    int kills = args.Length > 1 ? int.Parse(args[1]) : 100;
    return await CrashTrial.Run(kills, Console.Out) ? 0 : 1;
}
int stables = args.Length > 0 ? int.Parse(args[0]) : 200, months = args.Length > 1 ? int.Parse(args[1]) : 48;
CareerReport report = await Simulation.Run(stables, months, Console.Out);
report.Print(Console.Out);
return report.Violations.IsEmpty ? 0 : 1;
