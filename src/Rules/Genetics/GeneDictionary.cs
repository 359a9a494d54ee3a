namespace Klavern.Genes;

/// <summary>A dictionary by gene name, in the order the genes were added.</summary>
public sealed class GeneDictionary<T> : OrderedDictionary<string, T>;
