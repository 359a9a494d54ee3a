using Klavern.Configuration;

namespace Klavern;

/// <summary>The ancestors that appear in pedigrees and no longer run.</summary>
public static class BloodlineHorses
{
    private const string Nobody = "-1";

    private static Dictionary<string, BloodlineData> _horses = [];

    public static void Init() => _horses = new(ConfigurationManager.BloodlineConfiguration.HorsesByID);

    /// <summary>A new horse each time; an ancestor that nobody remembers is "UNKNOWN".</summary>
    public static Horse GetBloodlineHorse(string id)
    {
        var data = _horses.GetValueOrDefault(id);
        var horse = new Horse(data?.ID ?? Nobody, data?.Name ?? "UNKNOWN") { LetterGrade = new Grade(data?.Grade ?? -1) };
        horse.AddModule(new BloodlineModule { Parent1 = data == null ? Nobody : data.ParentOneID, Parent2 = data == null ? Nobody : data.ParentTwoID });
        horse.AddModule(new RacingModule { RunStyle = data == null ? RunningStyle.FLEXIBLE : RunStyleTranslator.FromApi(data.Style) });
        return horse;
    }
}
