/*
 * Checks a horse against a race's requirements and shows the outcome on its card. FailureReasons
 * yields one localized sentence for each rule that the horse breaks; SetData joins them into the
 * info text, sets the blocker and tells the caller whether the horse may enter.
 */
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>One horse of an entry form, with every reason why it cannot start.</summary>
public sealed class OnlineHorseCardComponent : UIComponentBase
{
    /// <summary>
    /// An online race also refuses a horse that has raced already and lets the blocker take
    /// touches; a live event does neither.
    /// </summary>
    public enum RaceType { Online = 0, LiveEvent = 1 }

    public HorseCardFull HorseCard = null!;
    public HorseCardInputCatcher Catcher = null!;
    public Graphic InputBlocker = null!;
    public Node Reasons = null!;
    public Text InfoText = null!;

    private Horse _myHorse = null!;

    /// <summary>What no month turned can change comes first: a player would turn it for nothing.</summary>
    public static IEnumerable<string> FailureReasons(Horse horse, RaceRequirements requirements, RaceType type)
    {
        var racing = horse.GetModule<RacingModule>();
        uint age = horse.GetModule<AgingModule>().YearsOld;
        if (!requirements.CheckAge(age))
        {
            // Reads the range without a null check, on the understanding that the age check can
            // fail only where a range is set.
            var (min, max) = (requirements.AgeRange!.MinValue, requirements.AgeRange.MaxValue);
            // A range of one age is written as a single number: 3 to 3 gives "3", 3 to 5 gives
            // "3–5".
            string ages = min == max ? min.ToDigits() : $"{min.ToDigits()}–{max.ToDigits()}";
            yield return BkLoc.T("online-cantrace-wrongage", new BkLocHash("agereq", ages, "age", age.ToDigits()));
        }
        if (!requirements.CheckGrade(horse.LetterGrade.Value))
        {
            var (min, max) = (new Grade(requirements.GradeRange!.MinValue), new Grade(requirements.GradeRange.MaxValue));
            // Compares the letters and not the values behind them, so two bounds that share a
            // letter are written once.
            string grades = min.CompoundLetter == max.CompoundLetter ? $"{min.CompoundLetter}" : $"{min.CompoundLetter} - {max.CompoundLetter}";
            yield return BkLoc.T("online-cantrace-graderequired", new BkLocHash("grades", grades));
        }
        if (!requirements.CheckTier(RaceTiers.EXPERT, racing.HorseTier))
            yield return BkLoc.T("online-cantrace-wrongtier", new BkLocHash("tier", BkLoc.T("EXPERT")));
        if (racing.Energy.Current <= 0) yield return BkLoc.T("online-cantrace-noenergy");
        if (type == RaceType.Online && horse.RacedToday) yield return BkLoc.T("online-cantrace-alreadyraced");
    }

    /// <returns>Whether the horse may enter.</returns>
    public bool SetData(Horse horse, RaceRequirements requirements, RaceType type)
    {
        _myHorse = horse;
        // The reasons come from a lazy iterator; the array runs the checks once, though the result
        // is used several times below.
        string[] reasons = [.. FailureReasons(horse, requirements, type)];
        InfoText.Value = string.Join('\n', reasons);
        Reasons.SetActive(reasons.Length > 0);
        if (reasons.Length > 0) Logger.Info(horse.Name + " can't race!");
        // The debug switch lets the horse in but leaves its reasons on show, so a card can list
        // failures and still return true.
        bool mayEnter = reasons.Length == 0 || RaceDebugUtils.ShouldIgnoreRaceRequirements();
        InputBlocker.Node.SetActive(!mayEnter);
        // At a live event any horse can be picked; its loader does the refusing.
        InputBlocker.TakesTouches = type == RaceType.Online;
        return mayEnter;
    }

    public void OnInfoButtonPressed() => PopupHorseInformation.Open(_myHorse!);
    public void OnManageStableButtonPressed() => UIUtils.ReturnToMainMenu();
}
