namespace Klavern;

/// <summary>The popups at the end of a month: a horse has retired, a foal has grown up, a lease will end soon.</summary>
internal static class MonthNotices
{
    private const uint MonthsOfWarning = 2;

    /// <summary>How many notices are still to be read; they lie above each other.</summary>
    private static int _unread;

    public static void Init()
    {
        User.Stable.OnHorseRetired += TellRetired;
        User.Stable.OnFoalMatured += TellMatured;
        Game.OnAdvanceMonth += TellOfLeases;
    }

    private static void TellOfLeases()
    {
        if (User.Stable.CountMissingStalls(MonthsOfWarning) > 0 && User.Stable.GetHorsesLosingStall(MonthsOfWarning) is { Count: > 0 } horses)
            Tell("leaseEndsTitle", new LocalizationKey("leaseEndsSoon", new BkLocHash("horses", UIUtils.Listed(horses.Select(horse => horse.Name)))));
    }

    private static void TellRetired(Horse horse) => TellOf(horse, "FORCEDRETIREMENT", "FORCEDRETIREMENTBODY");
    private static void TellMatured(Horse horse) => TellOf(horse, "READYFORSTABLE", "READYFORSTABLEBODY");

    private static void TellOf(Horse horse, LocalizationKey title, LocalizationKey body) =>
        Tell(title, new LocalizationKey(body, new BkLocHash("horse", horse.Name)), horse);

    private static void Tell(LocalizationKey title, LocalizationKey body, Horse? horse = null)
    {
        _unread = PopupLoader.AnyPopupsShown ? _unread + 1 : 1;
        var okay = new PopupButtonData("OKAY", RefreshRaceHorsesScreen) { IsWayOut = true };
        PopupWithImage.Open(title, body, IconManager.SpriteForTutorialLady(), [okay], hideCloseButton: true, horse: horse);
    }

    /// <summary>Refreshes the stable home after the last notice.</summary>
    private static void RefreshRaceHorsesScreen()
    {
        if (--_unread > 0) return;
        UIManager.Instance.LoadHUD();
        Barn3DHelper.Instance?.RefreshUserStable();
        UIUtils.ReturnToMainMenu();
    }
}
