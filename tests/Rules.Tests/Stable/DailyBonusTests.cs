/*
 * Checks when a bonus collection is active: both dates are inclusive, a null date leaves its side
 * open, and an empty expiration text makes the collection inactive.
 */
using Klavern.Configuration;

namespace Klavern.Tests;

public class DailyBonusTests
{
    [Theory]
    [InlineData(null, null, true)]
    [InlineData("2030-06-01 00:00:00Z", "2030-06-01 00:00:00Z", true)]
    [InlineData("2030-06-02 00:00:00Z", null, false)]
    [InlineData(null, "2030-05-31 23:59:59Z", false)]
    [InlineData(null, "", false)]
    public void ACollectionRunsBetweenItsDates(string? start, string? expiration, bool isActive) =>
        Assert.Equal(isActive, new DailyBonusCollection { StartDate = start, ExpirationDate = expiration }.IsActive(new BkDateTime(2030, 6, 1)));
}
