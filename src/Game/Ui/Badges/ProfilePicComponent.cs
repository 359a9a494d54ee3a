using Klavern.Engine;

namespace Klavern;

/// <summary>An owner's picture: one from the web, or a shirt in the pattern of his silks.</summary>
public sealed class ProfilePicComponent : UIComponentBase
{
    public Image ProfilePicImage = null!;
    public RawImage ProfilePicRawImage = null!;

    private int _requests;

    /// <summary>The address or pattern that was asked for last, also while it is on its way.</summary>
    public string? MyPicturePath { get; private set; }

    public void SetToUserProfilePicture()
    {
        string? social = Array.Find([BkFacebookManager.LargePicturePreference, BkFacebookManager.PicturePreference], Preferences.Has);
        string path = social != null ? Preferences.GetText(social) : User.Profile.PictureURL is { Length: > 0 } own ? own : User.Game.Colors.Pattern;
        Initialize(SilkPictures.ToShow(path, User.Game.Colors));
        MyPicturePath = path;
    }

    /// <summary>Shows a picture. A download that ends after a newer request is ignored, and its callback not called.</summary>
    public void Initialize(string? path, Action? onSuccess = null, Action? onFailure = null)
    {
        MyPicturePath = path;
        int request = ++_requests;
        if (!IsWebAddress(path ?? ""))
        {
            ShowSilk(path, onSuccess, onFailure);
            return;
        }
        TextureDownloader.Instance.QueueDownload(path!, texture =>
        {
            if (!IsAlive || request != _requests) return;
            ProfilePicRawImage.Texture = texture;
            ShowDownloaded(true);
            onSuccess?.Invoke();
        }, () =>
        {
            if (IsAlive && request == _requests) onFailure?.Invoke();
        });
    }

    private static bool IsWebAddress(string path) =>
        path.StartsWith("http", StringComparison.Ordinal) || path.StartsWith("pictures/", StringComparison.Ordinal);

    private void ShowSilk(string? pattern, Action? onSuccess, Action? onFailure)
    {
        ShowDownloaded(false);
        if (SilkPictures.Load<Sprite>(pattern) is not { } sprite)
        {
            onFailure?.Invoke();
            return;
        }
        ProfilePicImage.Sprite = sprite;
        onSuccess?.Invoke();
    }

    private void ShowDownloaded(bool isDownloaded)
    {
        ProfilePicImage.Node.SetActive(!isDownloaded);
        ProfilePicRawImage.Node.SetActive(isDownloaded);
    }
}
