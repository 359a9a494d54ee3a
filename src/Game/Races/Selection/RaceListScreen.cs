namespace Klavern;

/// <summary>A page that only says where the month's races are. No way of the game leads here.</summary>
public sealed class RaceListScreen : UIScreenBase
{
    public static void Open() => UIManager.Instance.LoadScreen(Screens.Screen_RaceList);

    protected override void ScreenStart() { }
}
