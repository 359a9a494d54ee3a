namespace Klavern;

/// <summary>The store's tabs, as links name them.</summary>
public static class StoreTabs
{
    public const string currency = "currency", actions = "actions", breeding = "breeding", featured = "featured", versus = "versus";

    public static bool IsValidStoreTab(string? tab) => tab is currency or actions or breeding or featured or versus;
}
