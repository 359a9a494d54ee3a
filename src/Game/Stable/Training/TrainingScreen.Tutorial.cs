using Klavern.Engine;
using static Klavern.TrainingType;
using static Klavern.TutorialSteps;
using static Klavern.TutorialTarget;

namespace Klavern;

/// <summary>A new player's first training: the presenter explains the wheels, or lets only the recommended work pass.</summary>
public sealed partial class TrainingScreen
{
    private const float FadedAlpha = 0.3f, ScrimAlpha = 0.54f, SpeechY = -356;

    /// <summary>Blocks taps on the wheels, and on nothing else.</summary>
    public Node TutorialInputBlocker = null!;
    public CanvasGroup TrainButtonFade = null!;

    private bool _isTrainingAllowed = true;

    private static bool IsFirstTraining => !TutorialManager.IsComplete(TutorialVersion.V3, V3.LearnFirstTraining);
    private static TrainingConfig FirstTraining => TrainingChoice.Compose(SURFACE_DIRT, COMP_SOLO, EXERTION_LIGHT);

    public void PerformTutorialStep()
    {
        Action? step = IsFirstTraining ? AskForRecommendation : !TutorialManager.IsComplete(TutorialVersion.V2, V2.HowToTrain) ? ExplainWheels : null;
        if (step == null) return;
        if (IsFirstTraining) AllowTraining(false);
        PopupLoader.CloseAllPopups();
        TutorialManager.WaitForTransitionComplete(() =>
        {
            if (!IsAlive) return;
            TutorialInputBlocker.SetActive(true);
            BoostToggle.Node.SetActive(false); // her speech takes the boost's place
            step();
        }, this);
    }

    private void ExplainWheels()
    {
        PopupLoader.ShowTutorialPopup("tut_how_to_train", yOffset: SpeechY, scrimAlpha: ScrimAlpha, onClose: UncoverWheels);
        PointAt(TargetType.TRAINING_TOGGLE_GROUP, showArrows: false);
        TutorialManager.CompleteAndReport(V2.HowToTrain);
    }

    private void AskForRecommendation()
    {
        PopupLoader.ShowTutorialPopup("tut_v3_learn_first_training", useScrim: false, yOffset: SpeechY);
        PointAt(_isTrainingAllowed ? TargetType.START_TRAINING_BUTTON : TargetType.RECOMMENDED_TRAINING_BUTTON, showArrows: true);
    }

    private void AllowOnlyFirstTraining()
    {
        bool wasAllowed = _isTrainingAllowed;
        AllowTraining(_config.ID == FirstTraining.ID);
        if (!_isTrainingAllowed) return;
        if (!wasAllowed) GiveReason();
        PointAt(TargetType.START_TRAINING_BUTTON, showArrows: true);
    }

    /// <summary>Says why the advice is no more than light work, in place of the question for it.</summary>
    private static void GiveReason()
    {
        PopupLoader.KillTutorialPopup();
        PopupLoader.ShowTutorialPopup("tut_v3_first_training_advised", useScrim: false, yOffset: SpeechY);
    }

    private void AllowTraining(bool isAllowed)
    {
        _isTrainingAllowed = isAllowed;
        TrainButtonFade.Alpha = isAllowed ? 1 : FadedAlpha;
    }

    private static void RefuseTraining()
    {
        AudioManager.Instance?.PlayErrorLarge();
        if (PopupLoader.TopmostShown is not PopupTutorial speech) return;
        BkUtils.SetLocalScale(speech.Node, 1);
        speech.Node.KillTweens();
        BkUtils.PunchScale(speech.Node);
    }

    private void CompleteFirstTraining()
    {
        UncoverWheels();
        PopupLoader.KillTutorialPopup();
        TutorialManager.CompleteAndReport(V3.LearnFirstTraining);
    }

    private void UncoverWheels()
    {
        UIManager.Instance.ClearTutorialLocks();
        if (!IsAlive) return;
        TutorialInputBlocker.SetActive(false);
        BoostToggle.Node.SetActive(true);
    }

    private void PointAt(TargetType target, bool showArrows) =>
        UIManager.Instance.LockRectTransform(TutorialManager.GetTutorialTarget(target, Node), showArrows);
}
