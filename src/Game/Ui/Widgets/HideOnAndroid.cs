using Klavern.Engine;

namespace Klavern;

/// <summary>Hides its node: for elements that players of this edition never see.</summary>
public sealed class HideOnAndroid : Component
{
    protected override void OnCreate() => Node.SetActive(false);
}
