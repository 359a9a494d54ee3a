using Klavern.Engine;

namespace Klavern;

/// <summary>The screen right after the finish: the player's place, and what his jockey has to say.</summary>
public sealed class RaceFinishBriefScreen : RaceScreenBase
{
    private const float LabelStart = -1000, LabelOvershoot = 400, JockeyHidden = -500, JockeyShown = -100, GradientHeight = 92, CelebrationSeconds = 4.5f;

    public Text PlaceLabel = null!;
    public CanvasGroup Group = null!;
    public Node FullScreenInputCatcher = null!;
    public Node Confetti = null!;

    /// <summary>The horse under its stable's stripes, and what it has earned. Who comes home without a prize has none.</summary>
    public Node PrizeCaption = null!;
    public Text HorseName = null!, PurseLabel = null!;
    public Node Purse = null!;
    public Node LearnedSkillContainer = null!;
    public HorseSpecialtyMeter SpecialtyMeter = null!;
    public Graphic GrowingGradient = null!;
    public Node Starburst = null!;
    public Text UnlockedLabelText = null!;
    public JockeyPortrait ActualJockey = null!;
    public Node SpeechBubble = null!;
    public AnimatedDialogue Dialoguer = null!;

    public static void Open(RaceResult race) => LoadOverRacecourse(Screens.Screen_RaceFinishBrief, race);

    /// <param name="strongestEffect">A key, and after a '|' the key of the terrain that it speaks of.</param>
    public static LocalizedString RemarkOn(uint place, string? strongestEffect)
    {
        string[] effect = (string.IsNullOrEmpty(strongestEffect) ? "noProblems" : strongestEffect).Split('|');
        string outcome = place switch { 1 => "Won", 2 or 3 => "Showed", _ => "Lost" };
        return BkLoc.T(Wordings.Fresh(effect[0] + outcome), new BkLocHash("terrain", effect is [_, { Length: > 0 } terrain, ..] ? BkLoc.T(terrain) : ""));
    }

    public void OnFullScreenTap() => RaceResultsScreen.Open(RaceConfig!, loadedFromRace: true, loadedFromOnline: false);

    protected override void ScreenStart()
    {
        if (RaceConfig is not { } race)
        {
            Logger.Warning("NO race_config param for RaceFinishBriefScreen");
            return;
        }
        RacetrackManager.Instance.Director?.PortrayAfterFinish(race.UserHorse!);
        ActualJockey.SetData(race.UserHorse?.CurrentJockey, User.Game.Colors);
        if (race.UserResult is { } result)
        {
            SlidePlaceIn(result.FinishPosition);
            Confetti.SetActive(result.WonRace);
            ShowPrize(race.UserHorse!, result);
            FinishFanfare.Play(result);
        }
        Group.AlphaTo(1, 0.75).Ease(Ease.Linear);
        CallAfter(1.2, ShowJockey);
    }

    private void ShowPrize(Horse horse, HorseResult result)
    {
        var cash = result.Winnings?.Cash is { Value: > 0 } won ? won : null;
        if (cash == null && !result.WonRace) return;
        HorseName.Value = horse.Name;
        Purse.SetActive(cash != null);
        if (cash != null) PurseLabel.Value = UIUtils.ToKmbOrNot(cash, useKmb: false);
        CallAfter(0.9, () =>
        {
            PrizeCaption.SetActive(true);
            BkUtils.PunchScale(PrizeCaption);
        });
    }

    private void SlidePlaceIn(uint place)
    {
        PlaceLabel.Value = RaceTexts.PlaceWithPlace(place).ToUpper();
        var label = PlaceLabel.Node;
        float home = label.LocalPosition.X;
        BkUtils.SetLocalPosX(label, home + LabelStart);
        label.MoveXTo(home + LabelOvershoot, 0.5).Ease(Ease.InSine).OnEnd(() => label.MoveXTo(home, 0.5).Ease(Ease.OutBack));
    }

    private void ShowJockey()
    {
        AudioManager.Instance?.PlayBackgroundMusic();
        BkUtils.SetLocalPosY(ActualJockey.Node, JockeyHidden);
        ActualJockey.Node.SetActive(true);
        ActualJockey.Node.MoveYTo(JockeyShown, 0.2).OnEnd(() =>
        {
            AudioManager.Instance?.PlayDingNeigh();
            SpeechBubble.SetActive(true);
            BkUtils.PunchScale(SpeechBubble);
            FullScreenInputCatcher.SetActive(true);
            DetermineJockeyText(RaceConfig!);
        });
    }

    private void DetermineJockeyText(RaceResult race)
    {
        bool hasWon = race.UserResult is { WonRace: true };
        var skill = race.LearnedSkills.FirstOrDefault();
        if (hasWon || skill == null)
            Dialoguer.ReadOneLine(race.IsFirstWin ? BkLoc.T("firstWin") : RemarkOn(race.UserResult?.FinishPosition ?? 0, race.StrongestEffect));
        // A win is celebrated before the jockey comes to what it has taught.
        if (skill != null) CallAfter(hasWon ? CelebrationSeconds : 0, () => TellOfSkill(race, skill));
    }

    private void TellOfSkill(RaceResult race, HorseSkill skill)
    {
        Dialoguer.ReadOneLine(RaceTexts.Learned(skill, race));
        SpecialtyMeter.SetData(skill);
        SpecialtyMeter.StarGroup.SetActive(false);
        SpecialtyMeter.Unknown.SetActive(true);
        CallAfter(0.5, () => AnnounceSkill(skill));
    }

    private void AnnounceSkill(HorseSkill skill)
    {
        UnlockedLabelText.Value = RaceTexts.SkillUnlocked(skill);
        LearnedSkillContainer.SetActive(true);
        AudioManager.Instance?.PlayVsPointsCountUp();
        GrowingGradient.Rect.ResizeTo(GrowingGradient.Rect.Size with { Y = GradientHeight }, 1).Ease(Ease.Linear).OnEnd(RevealStars);
    }

    private void RevealStars()
    {
        Starburst.SetActive(true);
        SpecialtyMeter.Unknown.SetActive(false);
        SpecialtyMeter.StarGroup.SetActive(true);
        BkUtils.PunchScale(SpecialtyMeter.StarGroup);
        GrowingGradient.AlphaTo(0.2f, 0.5).Loop(kind: LoopKind.BackAndForth);
    }
}
