namespace Klavern;

/// <summary>The words that all views of an event share.</summary>
public static class EventTexts
{
    /// <summary>It stops at nothing left.</summary>
    public static LocalizedString EndsIn(BkDateTime end) =>
        BkLoc.T("endsInTime", new BkLocHash("time", UITimeFormatter.GetLongerString(Math.Max(0, ((DateTime)end - (DateTime)BkDateTime.Now).TotalSeconds))));
}
