using Klavern.Engine;

namespace Klavern;

/// <summary>An item's icon, which is whatever one text names: a store icon, a picture on the web, or a horse.</summary>
public sealed class ItemIconDisplay : UIComponentBase
{
    private const string DefaultSprite = "DefaultLogo", HorseSprite = "breedingRightIcon";
    private const double FadeSeconds = 0.25;

    public Image Icon = null!;

    /// <summary>The grade of a horse, where the layout has room for it.</summary>
    public GradeIcon? GradeIcon;

    private int _request;

    private enum ImageType { Sprite, URL, HorsePortrait, Default, Disabled }

    public void SetIcon(string? path)
    {
        _request++;
        Icon.Node.KillTweens();
        Icon.Fade = 1;
        Icon.Node.SetActive(true);
        GradeIcon?.Node.SetActive(false);
        switch (DeterminePathType(path))
        {
            case ImageType.Sprite: Show(path!); break;
            case ImageType.URL: Download(path!); break;
            case ImageType.HorsePortrait: ShowHorse(HorseFinder.FindHorse(path)!); break;
            case ImageType.Disabled: Icon.Sprite = null; break;
            default: Show(DefaultSprite); break;
        }
    }

    private static ImageType DeterminePathType(string? path)
    {
        if (path == null) return ImageType.Disabled;
        if (TextureDownloader.IsAddress(path)) return ImageType.URL;
        if (GameData.GetStoreIcons().Contains(path)) return ImageType.Sprite;
        return HorseFinder.FindHorse(path) != null ? ImageType.HorsePortrait : ImageType.Default;
    }

    private void Show(string sprite) => Icon.Sprite = IconManager.SpriteForStoreItem(sprite);

    private void ShowHorse(Horse horse)
    {
        Show(HorseSprite);
        if (GradeIcon == null) return;
        GradeIcon.Node.SetActive(true);
        GradeIcon.SetGrade(horse.LetterGrade);
    }

    /// <summary>Downloads the icon. Until it is there, and for good when it never comes, the default one shows.</summary>
    private void Download(string address)
    {
        if (!TextureDownloader.Instance.HasDownloaded(address)) Show(DefaultSprite);
        int request = _request;
        TextureDownloader.Instance.QueueDownload(address, texture =>
        {
            if (IsAlive && request == _request) FadeTo(new Sprite(address, texture));
        }, () =>
        {
            if (IsAlive && request == _request) Show(DefaultSprite);
        });
    }

    private void FadeTo(Sprite sprite)
    {
        if (Icon.Sprite == null) Icon.Sprite = sprite;
        else Icon.CrossFade(0, FadeSeconds).OnEnd(() =>
        {
            Icon.Sprite = sprite;
            Icon.CrossFade(1, FadeSeconds);
        });
    }
}
