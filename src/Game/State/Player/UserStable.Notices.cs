namespace Klavern;

/// <summary>What the end of a month brought, told to the player.</summary>
public sealed partial class UserStable
{
    public void HandleHorseRetired(string horseId)
    {
        if (HorsesByID.TryGetValue(horseId, out var horse)) Tell("FORCEDRETIREMENT", "FORCEDRETIREMENTBODY", horse);
    }

    public void HandleFoalMatured(string horseId)
    {
        if (!HorsesByID.TryGetValue(horseId, out var horse)) return;
        Tell("READYFORSTABLE", "READYFORSTABLEBODY", horse);
        OnFoalMatured.Raise(horse);
    }

    private static void Tell(string title, string body, Horse horse) => PopupLoader.LoadImagePop(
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
