/*
 * Runs the game against services that answer gift claims with a SYSTEM error, and checks that a
 * refused claim releases the interface, offers TRYAGAIN and leaves the number of unclaimed gifts
 * as it was.
 */
using Klavern.Model;

namespace Klavern.Tests;

public class ClaimingTests
{
    /// <summary>A claim that the server refuses is told and holds nothing up: the gift waits in the inbox again.</summary>
    [Fact]
    public void AGiftWhoseClaimFailedCanBeClaimedAgain()
    {
        using var run = new GameRun();
        run.Play();
        run.Services.Change("answers.claim-gifts.errorType", "SYSTEM");
        ServerCache.HandleDataUpdate(new Snapshot
        {
            DataHunks = [new DataHunk { Id = DataHunkIDs.Inbox, Signature = "gifts", Content = KlavernJson.Write(Documents.Read<Inbox>("Inbox")) }],
        }, notifyImmediately: true);
        int gifts = User.Inbox.UnclaimedGifts.Count;

        // The second round shows that the first failure left nothing behind that blocks another
        // claim.
        for (int attempt = 0; attempt < 2; attempt++)
        {
            User.Inbox.Claim(User.Inbox.UnclaimedGifts[0]);
            User.Inbox.CompleteClaiming();
            // The lock has to be seen first, or the wait below could end before the claim had
            // begun.
            Assert.True(UIManager.Instance.NetworkFeedback.IsLocked);
            run.Until(() => !UIManager.Instance.NetworkFeedback.IsLocked);
            run.Until(() => GameRun.Offers("TRYAGAIN"));
            Assert.Equal(gifts, User.Inbox.UnclaimedGifts.Count);
        }
    }
}
