using Klavern.Engine;

namespace Klavern;

/// <summary>A block that carries a horse's name as its title.</summary>
public sealed class HorseInfoComponent : Component
{
    public Text Title = null!;

    public void Refresh(Horse horse, bool forceActive)
    {
        Node.SetActive(forceActive);
        Title.Value = horse.Name;
    }
}
