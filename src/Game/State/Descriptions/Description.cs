namespace Klavern;

/// <summary>A sentence about a horse. A trait is told exactly when the texts have its key, so writers decide what is worth telling.</summary>
public sealed record Description(Horse Target, string? DescriptionText)
{
    public static Description Of(Horse target, LocalizationKey key) => new(target, BkLoc.Contains(key) ? BkLoc.T(key).Text : null);
}
