using Klavern.Engine;

namespace Klavern;

/// <summary>One gift as a picture with its name.</summary>
public sealed class GiftDisplay : Component
{
    public Image ItemIcon = null!;
    public Text ItemName = null!;
    public Text ItemCount = null!;
    public Node CountContainer = null!;

    protected override void OnCreate()
    {
        (ItemName.Value, ItemCount.Value) = ("", "");
        ItemIcon.Node.SetActive(false);
    }

    /// <summary>The gift's title stands as it is, untranslated.</summary>
    public void SetData(Gift gift)
    {
        SetData(gift.Title ?? "", 1);
        if (gift.SpritePath is not { Length: > 0 } path) return;
        if (TextureDownloader.IsAddress(path)) TextureDownloader.Instance.QueueDownload(path, texture => Show(new Sprite(path, texture)), () => Show(null));
        else Show(GameData.GetStoreIcons().Contains(path) ? IconManager.SpriteForStoreItem(path) : Assets.Load<Sprite>(path));
    }

    public void SetData(string name, int count)
    {
        ItemName.Value = name;
        CountContainer.SetActive(count > 1);
        if (count > 1) ItemCount.Value = count.ToGrouped();
    }

    private void Show(Sprite? sprite)
    {
        if (!IsAlive) return;
        ItemIcon.Sprite = sprite;
        ItemIcon.Node.SetActive(sprite != null);
    }
}
