namespace Klavern;

/// <summary>The statics of this type are not put back between tests: a cache that is the same in every run, or what stands for the world outside.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class KeptAcrossTestsAttribute : Attribute;
