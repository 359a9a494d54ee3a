using Klavern.Engine;

namespace Klavern;

public static class IconManager
{
    public static Sprite? SpriteForTutorialLady() => Assets.Load<Sprite>("sadface");
    public static Sprite? SpriteForStoreItem(string name) => GameData.GetStoreIcons()[name];
}
