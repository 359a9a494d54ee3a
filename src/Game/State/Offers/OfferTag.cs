namespace Klavern;

/// <summary>The tags that offers carry in their configuration.</summary>
public enum OfferTag
{
    premium, cash, featured, kits, food, actions, gacha_pack, jockeys, rejuvenation, lease, bundle, training, versus, sprint, medium, route,
}
