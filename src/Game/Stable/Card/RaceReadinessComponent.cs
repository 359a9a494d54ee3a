using Klavern.Engine;

namespace Klavern;

/// <summary>Says in a word how fit a horse is to race now.</summary>
public sealed class RaceReadinessComponent : Component
{
    /// <summary>The keys of the five words, the worst first.</summary>
    public static readonly IReadOnlyList<string> Readinesses =
        ["TERRIBLEREADINESS", "POORREADINESS", "OKAYREADINESS", "GOODREADINESS", "PERFECTREADINESS"];

    /// <summary>The heading of the word, on cards that have room for one.</summary>
    public Text? RaceReadinessLabel;
    public Text RaceReadinessValue = null!;
    /// <summary>The plate behind the word, in the colour of its meaning.</summary>
    public Graphic? Plate;
    public Graphic? PoorReadinessIndicator;

    [Layout] private float _DELAY = 0.2f;

    public static string ScoreReadiness(RacingModule racing) => Readinesses[LevelOf(racing)];

    /// <summary>The place of the horse's word among the five.</summary>
    private static int LevelOf(RacingModule racing) => (int)(Math.Clamp(RaceDifficultyAssessor.HorseFitness(racing), 0, 1) * (Readinesses.Count - 1));

    public void SetData(Horse horse)
    {
        RaceReadinessLabel?.Value = BkLoc.T("cardToday");
        BkUtils.SetAlpha(RaceReadinessValue, 0);
        AnimateText(ScoreReadiness(horse.GetModule<RacingModule>()));
    }

    public void AnimateText(string readiness)
    {
        RaceReadinessValue.Node.KillTweens();
        RaceReadinessValue.Value = BkLoc.T(readiness);
        RaceReadinessValue.AlphaTo(1, 0.5).Ease(Ease.InSine).After(_DELAY);
        RaceReadinessValue.Node.Punch(new(0.2f), 1).After(_DELAY);
        bool isPoor = IsLevel(0) || IsLevel(1);
        Plate?.Color = Theme.Current.Color(isPoor ? "bad" : IsLevel(2) ? "warn" : "good");
        if (PoorReadinessIndicator == null) return;
        PoorReadinessIndicator.Node.KillTweens();
        BkUtils.SetAlpha(PoorReadinessIndicator, 0);
        if (isPoor) PoorReadinessIndicator.AlphaTo(0.2f, 0.5).Ease(Ease.InSine).Loop(kind: LoopKind.BackAndForth);

        bool IsLevel(int level) => readiness.Equals(Readinesses[level], StringComparison.OrdinalIgnoreCase);
    }
}
