namespace Klavern.PublisherSdk;

/// <summary>An ad placement: a place in the game that offers films, and what one pays there: a store offer's id or a currency's name.</summary>
public sealed record AdsPlacement(string PlacementName, string RewardName, int RewardAmount)
{
    public override string ToString() => FormattableString.Invariant($"{RewardAmount} {RewardName} from {PlacementName}");
}
