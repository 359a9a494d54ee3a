using Klavern.Inventory;

namespace Klavern;

public sealed partial class Horse
{
    /// <exception cref="Exception">The record has a text, grade or age that no horse can have, or lacks a part.</exception>
    public Horse(Model.Horse record) : this(record.ID, record.Name)
    {
        BredToday = record.LastBredMonth == record.CurrentAgeMonths;
        RacedToday = record.LastRacedMonth == record.CurrentAgeMonths;
        TrainedToday = record.LastTrainedMonth == record.CurrentAgeMonths;
        if (record.RejuvenationItem is { } item) AttachedRejuvenationItem = new RejuvenationItem(item);
        Value = record.Value;
        Generation = record.Generation;

        AddModule(new AgingModule
        {
            AdultAge = checked((uint)record.AdultAgeMonths),
            CurrentAge = checked((uint)record.CurrentAgeMonths),
            PeakAge = checked((uint)record.PeakAgeMonths),
            RetirementAge = checked((uint)record.RetirementAgeMonths),
        });
        var racing = AddModule(RacingModule.Of(record));
        LetterGrade = new Grade(record.LetterGrade != 0 ? record.LetterGrade : racing.OverallRating.Maximum);
        AddModule(new GeneticsModule(record.Genome, record.IsPhenotypeRevealed));
        AddModule(new HistoryModule { RaceHistory = record.RaceHistory ?? [] });
        AddModule(new BloodlineModule { Parent1 = record.ParentOneID, Parent2 = record.ParentTwoID });
        CurrentJockey = JockeyInfoManager.GetJockeyById(record.Jockey);
    }

    /// <summary>Makes a horse that has left the stable: name, grade, coat and parents are all that is known.</summary>
    /// <exception cref="Exception">The log names a grade or style that does not exist.</exception>
    public Horse(Model.HorseLog log) : this(log.ID, log.Name)
    {
        LetterGrade = Grade.FromLetter(log.LetterGrade);
        AddModule(new GeneticsModule(log.Genome, kitsApplied: null));
        AddModule(new BloodlineModule { Parent1 = log.ParentOneID, Parent2 = log.ParentTwoID });
        if (!string.IsNullOrEmpty(log.Runstyle)) AddModule(new RacingModule { RunStyle = RunStyleTranslator.FromApi(log.Runstyle) });
    }
}
