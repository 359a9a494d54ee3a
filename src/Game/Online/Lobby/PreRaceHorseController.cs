using Klavern.Engine;

namespace Klavern;

/// <summary>One stall's place in the lobby: empty until an entrant takes it.</summary>
public sealed class PreRaceHorseController : Component
{
    public Horse? MyHorse { get; private set; }
    public HorseActor MyVisualizer { get; private set; } = null!;

    /// <summary>The point at which the camera looks.</summary>
    public Node MyCameraContainer { get; private set; } = null!;
    public int PostPosition { get; private set; }
    public bool IsReal => MyHorse != null;

    public void SetData(HorseActor actor, Node cameraTarget, int postPosition) =>
        (MyVisualizer, MyCameraContainer, PostPosition) = (actor, cameraTarget, postPosition);

    public void AssignHorse(Horse horse, TeamColors colors, int postPosition, bool walkToGate)
    {
        (MyHorse, PostPosition) = (horse, postPosition);
        MyVisualizer.Node.SetActive(true);
        MyVisualizer.AssignHorse(horse);
        MyVisualizer.ApplyTeamColors(postPosition, colors);
        if (walkToGate) MyVisualizer.DoTrot();
        else Stand();
    }

    public void Stand() => MyVisualizer.DoIdle(HorseIdleIndexHelper.Derive(PostPosition));
}
