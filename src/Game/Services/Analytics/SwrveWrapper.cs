namespace Klavern;

/// <summary>The moments at which an engagement service would be flushed and refreshed. Players' builds start none, so both do nothing.</summary>
public static class SwrveWrapper
{
    public static void FlushSwrve() { }
    public static void RefreshUserResourcesAndCampaigns() { }
}
