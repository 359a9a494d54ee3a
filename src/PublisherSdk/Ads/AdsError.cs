/*
 * Pairs an ad failure's number with its text, culture-invariant when printed.
 */
namespace Klavern.PublisherSdk;

public sealed record AdsError(int ErrorCode, string Description)
{
    public override string ToString() => FormattableString.Invariant($"{ErrorCode} : {Description}");
}
