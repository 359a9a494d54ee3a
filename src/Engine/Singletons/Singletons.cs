namespace Klavern.Engine;

/// <summary>What all <see cref="BkSingleton{T}"/> types have in common.</summary>
public static class Singletons
{
    /// <summary>Hears the type of each manager that start-up initialises.</summary>
    public static Action<Type>? Announce { get; set; }

    internal static event Action? ResetForTests;

    /// <summary>Opens all types again; a game never needs it.</summary>
    public static void Reset() => ResetForTests?.Invoke();
}
