namespace Klavern.PublisherSdk;

public static class VtSDKVersion
{
    public const string Name = "vantorel-sdk-desktop";
    public const string Version = "2.6.4";
}
