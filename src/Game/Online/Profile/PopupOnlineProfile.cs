using Klavern.Engine;

namespace Klavern;

/// <summary>The profile popup, with the stable as others see it: name, flag and picture. Without a name a new player can only go back to the hub.</summary>
public sealed partial class PopupOnlineProfile : UIPopupBase
{
    public static BkEvent<string> OnProfileNameChanged = new();

    public InputField StableNameInput = null!;
    public Node InputWarning = null!;
    public Node ContinueButton = null!, ContinueLater = null!, BackToHubButton = null!;
    public Node UnblockButton = null!;
    public ProfilePicComponent ProfilePic = null!;
    public Image FlagPicture = null!;
    public Text FlagCode = null!;
    public FlagSelectionPane FlagSelection = null!;

    /// <summary>The last valid name that was typed.</summary>
    private string _stableName = "";
    private string _flagCode = "", _profilePicturePath = "";
    private bool _firstTime;

    public static void Open() => PopupLoader.LoadPopup(Popups.PopupOnlineProfile);

    protected override void PopupStart()
    {
        var profile = User.Profile;
        _stableName = profile.UserName ?? "";
        _firstTime = _stableName == "" && string.IsNullOrEmpty(profile.FlagCode) && string.IsNullOrEmpty(profile.PictureURL);
        ProfilePic.SetToUserProfilePicture();
        _profilePicturePath = ProfilePic.MyPicturePath ?? "";
        OnInputValueChanged(_stableName);
        FlagSelection.Hide();
        FlagIconSelector.OnIconSelected += HandleFlagIconTapped;
        SetFlagData(_firstTime ? BkNativeUtils.Instance.GetLocaleInfo().Region : profile.FlagCode);
        if (_firstTime)
        {
            UIManager.Instance.ForbidBackKeyIn(this);
            CloseButton!.SetActive(false);
            UIManager.Instance.LockRectTransform(TutorialManager.GetTutorialTarget(TutorialTarget.TargetType.ONLINE_STABLE_NAME, Node), showArrows: true);
        }
        BackToHubButton.SetActive(_firstTime);
        StartSeasonQuests();
        UnblockButton.SetActive(BkProfanityFilter.NumBlockedUsers > 0);
    }

    public void OnInputValueChanged(string text)
    {
        UIManager.Instance.ClearTutorialLocks();
        bool isValid = UIUtils.ValidateName(ref text);
        StableNameInput.Value = text;
        InputWarning.SetActive(!isValid);
        ContinueButton.SetActive(isValid);
        ContinueLater.SetActive(!isValid);
        if (isValid) _stableName = text;
    }

    public void OnFlagTapped() => FlagSelection.Show();

    public void OnContinuePressed()
    {
        if (ContinueButton.Active) PrepareForClose();
    }

    public void OnClosePressed() => PrepareForClose();

    /// <summary>Names can wait until the player comes to race.</summary>
    public void OnBackToHubPressed()
    {
        UIManager.Instance.ClearTutorialLocks();
        ClosePopup();
        UIUtils.ReturnToZAVOR();
    }

    public void UnblockAllPlayers()
    {
        BkProfanityFilter.UnblockAllPlayers();
        UnblockButton.SetActive(false);
    }

    private void HandleFlagIconTapped(FlagIconSelector icon)
    {
        FlagSelection.Hide();
        SetFlagData(icon.FlagLabel.Value);
    }

    private void SetFlagData(string? code)
    {
        _flagCode = SeasonTexts.KnownFlag(code);
        FlagPicture.Sprite = IconManager.FlagSpriteFromCountryCode(_flagCode);
        FlagCode.Value = _flagCode.ToUpperInvariant();
    }

    private void PrepareForClose()
    {
        if (_stableName == User.Profile.UserName) Store(_stableName);
        else BkProfanityFilter.ApiProfanityCheck(_stableName, Store, isUserName: true);
    }

    /// <summary>Saves the profile under a name that has passed the check. After a failure the popup stays open.</summary>
    private void Store(string checkedName)
    {
        if (!IsAlive) return;
        StableNameInput.Value = _stableName = checkedName;
        var profile = User.Profile;
        if ((_stableName, _profilePicturePath, _flagCode) == (profile.UserName, profile.PictureURL, profile.FlagCode)) OnReadyToClose();
        else Game.SetOnlineProfile(_stableName, _profilePicturePath, _flagCode, OnReadyToClose);
    }

    private void OnReadyToClose()
    {
        OnProfileNameChanged.Raise(_stableName);
        if (!IsAlive) return;
        ClosePopup();
        if (_firstTime) PopupLoader.ShowTutorialPopup("online_go_for_it");
    }
}
