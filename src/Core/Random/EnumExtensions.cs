namespace Klavern;

public static class EnumExtensions
{
    private static readonly Random _rand = SharedRandom.NewSource();

    /// <summary>Any value of the enumeration, each as likely as the others.</summary>
    public static T RandomValue<T>() where T : struct, Enum
    {
        var values = Enum.GetValues<T>();
        return values[_rand.Next(values.Length)];
    }
}
