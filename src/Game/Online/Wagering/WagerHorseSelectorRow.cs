/*
 * Shows one stall of the betting slip and reports taps on it. SetData gives the row a horse, or
 * null for an empty stall whose name runs through dots until the next SetData. A tap flips the
 * mark and raises the static OnWagerHorseSelected, where WageringScreen reads IsSelected and
 * PostPosition to change the picks.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>A stall on the betting slip: a runner to pick, or dots while nobody has entered. Its odds are made up.</summary>
public sealed class WagerHorseSelectorRow : Component
{
    private const double DotSeconds = 0.75;
    private const int MostDots = 5;

    public static BkEvent<WagerHorseSelectorRow> OnWagerHorseSelected = new();

    public Text HorseName = null!;
    public GradeIcon GradeIcon = null!;
    public JockeySilkColorComponent JockeySilk = null!;
    public Text Odds = null!;
    public Text MorningLineOdds = null!;
    public Node SelectedBacking = null!;
    public Button MyButton = null!;

    private DelayedCall? _nextDot;

    public Horse? MyHorse { get; private set; }
    public int PostPosition { get; private set; }
    public bool IsSelected => SelectedBacking.Active;

    public void SetData(Horse? horse, int postPosition)
    {
        (MyHorse, PostPosition) = (horse, postPosition);
        // A pending dot call would otherwise write over the name of the horse set below.
        _nextDot?.Cancel();
        MyButton.Usable = horse != null;
        foreach (var part in (Component[])[JockeySilk, GradeIcon, Odds, MorningLineOdds]) part.Node.SetActive(horse != null);
        if (horse == null)
        {
            ShowDots(0);
            return;
        }
        HorseName.Value = horse.Name;
        GradeIcon.SetGrade(horse.LetterGrade);
        JockeySilk.SetData(horse, postPosition);
        (Odds.Value, MorningLineOdds.Value) = (RandomOdds(), RandomOdds());
    }

    /// <summary>
    /// Raises no event, so clearing the marks leaves a bet's picks untouched.
    /// </summary>
    public void SetSelected(bool isSelected) => SelectedBacking.SetActive(isSelected);

    /// <summary>Called by the layout.</summary>
    public void OnTapped()
    {
        // Flipped before the event, because the listener reads the new state from IsSelected.
        SetSelected(!IsSelected);
        OnWagerHorseSelected.Raise(this);
    }

    private void ShowDots(int count)
    {
        HorseName.Value = OnlineHorseRow.AwaitingEntry(count);
        // Counts from 0 to 5 and starts again: six steps of 0.75 seconds, or 4.5 seconds a round.
        _nextDot = CallAfterUnscaled(DotSeconds, () => ShowDots(count < MostDots ? count + 1 : 0));
    }

    private static string RandomOdds() => $"{SharedRandom.Range(1, 10)}-{SharedRandom.Range(1, 10)}";
}
