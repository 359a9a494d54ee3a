using Klavern.Engine;

namespace Klavern;

public sealed class NewTag : Component
{
    public void SetVisible(bool visible) => Node.SetActive(visible);
}
