namespace Klavern.Model;

/// <summary>A request that brings the tutorial steps completed on the device.</summary>
public interface ITutorialRequest
{
    List<string>? CompletedTutorialSteps { get; set; }
}
