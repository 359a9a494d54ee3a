namespace Klavern;

public static partial class QuestsManager
{
    /// <summary>The way of links, which are an event's: its quests come first.</summary>
    public static void LoadQuestScreen() => QuestsScreen.Open(isAboutEvent: true);
}
