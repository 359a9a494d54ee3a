using Klavern.Engine;

namespace Klavern;

public static class IconManager
{
    public static Sprite? SpriteForTutorialLady() => Assets.Load<Sprite>("sadface");
}
