namespace Klavern;

/// <summary>A season's reward, earned when the player has won more versus points than the threshold.</summary>
public sealed record ThresholdAward(uint Threshold, Gift Reward, bool IsTicket);
