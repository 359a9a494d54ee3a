using System.Text.RegularExpressions;

namespace Klavern;

public static partial class WebAddress
{
    /// <summary>The address without the values of keys and tokens: log lines travel in support mails.</summary>
    public static string ForLog(string address) => Secrets.Replace(address, "$1***");
    public static string ForLog(Uri address) => ForLog(address.AbsoluteUri);

    [GeneratedRegex("([?&][^=&]*(?:key|token|secret|signature|password)[^=&]*=)[^&#]*", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Secrets { get; }
}
