namespace Klavern;

/// <summary>The popups at the end of a month: a horse has retired, a foal has grown up.</summary>
internal static class MonthNotices
{
    public static void Init()
    {
        User.Stable.OnHorseRetired += TellRetired;
        User.Stable.OnFoalMatured += TellMatured;
    }

    private static void TellRetired(Horse horse) => Tell("FORCEDRETIREMENT", "FORCEDRETIREMENTBODY", horse);
    private static void TellMatured(Horse horse) => Tell("READYFORSTABLE", "READYFORSTABLEBODY", horse);

    private static void Tell(LocalizationKey title, LocalizationKey body, Horse horse) => PopupLoader.LoadImagePop(
        title,
        new LocalizationKey(body, new BkLocHash("horse", horse.Name)),
        IconManager.SpriteForTutorialLady(),
        new PopupButtonData("OKAY", RefreshRaceHorsesScreen),
        hideCloseButton: true);

    private static void RefreshRaceHorsesScreen()
    {
        UIManager.Instance.LoadHUD();
        Barn3DHelper.Instance?.RefreshUserStable();
        UIUtils.ReturnToMainMenu();
    }
}
