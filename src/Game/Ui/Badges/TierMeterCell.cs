using Klavern.Engine;

namespace Klavern;

/// <summary>One class of a <see cref="TierMeter"/>.</summary>
public sealed class TierMeterCell : Component;
