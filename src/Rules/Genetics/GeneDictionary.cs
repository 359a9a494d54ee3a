namespace Klavern.Genes;

/// <summary>Something per gene name, in the order the genes were added.</summary>
public sealed class GeneDictionary<T> : OrderedDictionary<string, T>;
