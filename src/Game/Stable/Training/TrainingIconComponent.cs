using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The picture of a choice or of a boost, in the image beside it.</summary>
public sealed class TrainingIconComponent : Component
{
    private Image Image => field ??= Node.GetComponent<Image>()!;

    public void SetIcon(TrainingType type) => SetSprite(IconManager.SpriteFromTrainingType(type));
    public void SetSprite(Sprite? sprite) => Image.Sprite = sprite;
    public void SetColor(Color color) => Image.Color = color;
    public Vector2 GetDimensions() => new(BkUtils.GetAccurateWidth(Rect), BkUtils.GetAccurateHeight(Rect));

    /// <summary>Shows an offer's picture. A download that fails leaves the old one; one that brings no picture gives way to the store's own.</summary>
    public void SetOffer(DisplayOffer offer)
    {
        if (string.IsNullOrEmpty(offer.ImageUrlPath)) SetSprite(IconManager.SpriteForStoreItem(offer.Sprite));
        else TextureDownloader.Instance.QueueDownload(offer.ImageUrlPath, OnImageDownloaded, static () => { });

        void OnImageDownloaded(Texture texture)
        {
            if (IsAlive) SetSprite(texture.Width == Texture.PlaceholderSide ? IconManager.SpriteForStoreItem(offer.Sprite) : new Sprite(offer.ID, texture));
        }
    }
}
