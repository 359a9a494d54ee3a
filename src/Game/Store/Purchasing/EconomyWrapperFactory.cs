using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>Resources as the publisher's economy reports take them.</summary>
public static class EconomyWrapperFactory
{
    public static List<EconomyWrapper> BuildEconomyWrappers(ResourceList list) => [.. list.Resources.Select(Wrap).OfType<EconomyWrapper>()];

    private static EconomyWrapper? Wrap(Resource resource) => resource.ResourceType switch
    {
        ResourceType.Hard => EconomyWrapper.CreateHardCurrency(resource.Name, resource.Amount),
        ResourceType.Soft => EconomyWrapper.CreateSoftCurrency(resource.Name, resource.Amount),
        ResourceType.Item => EconomyWrapper.CreateItem(resource.Name, resource.Amount),
        _ => null,
    };
}
