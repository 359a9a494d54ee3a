using Klavern.Engine;

namespace Klavern;

public sealed class OwnerLevelComponent : Component
{
    public Text LevelText = null!;

    public void SetLevel(uint level) => LevelText.Value = level.ToDigits();
}
