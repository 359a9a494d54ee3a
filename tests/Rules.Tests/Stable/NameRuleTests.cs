/*
 * Checks how a typed name is cleaned and whether it may be used as it stands.
 */
namespace Klavern.Tests;

public class NameRuleTests
{
    /// <summary>
    /// The 26 letters are cut to 25, which leaves the name acceptable although IsValid refuses it;
    /// a forbidden character or a blank name fails both.
    /// </summary>
    [Theory]
    [InlineData("Dash-Away 2", "Dash-Away 2", true, true)]
    [InlineData("Star*Bolt", "StarBolt", false, false)]
    [InlineData("Çağla Şimşek", "Çağla Şimşek", true, true)]
    [InlineData("abcdefghijklmnopqrstuvwxyz", "abcdefghijklmnopqrstuvwxy", true, false)]
    [InlineData("   ", "", false, false)]
    [InlineData(null, "", false, false)]
    public void ANameIsCleaned(string? typed, string cleaned, bool isAcceptable, bool isValid)
    {
        Assert.Equal(cleaned, NameRule.Clean(typed, out bool acceptable));
        Assert.Equal((isAcceptable, isValid), (acceptable, NameRule.IsValid(typed)));
    }
}
