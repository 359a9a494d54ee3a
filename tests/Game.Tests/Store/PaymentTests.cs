/*
 * Buys through the payment sheet while the store or the server's answers are disturbed at chosen
 * points. The constructor starts the game and notes the horseshoes, so that Gained shows what the
 * test delivered. Order only starts a purchase, OrderAndPay pays it too, and the callbacks leave
 * their result in _outcome. Tests wait on _outcome through AssertEndsIn, or on IsOpen where an
 * unfinished payment is to be completed later.
 */
using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern.Tests;

/// <summary>Whatever happens on the way, paid goods arrive once, and nothing arrives unpaid.</summary>
public sealed class PaymentTests : IDisposable
{
    private const string Offer = "horseshoes_100";

    private readonly GameRun _run = new("player=online");
    private readonly uint _before;
    private string? _outcome;

    public PaymentTests()
    {
        Play();
        _before = User.Wallet.Horseshoes;
    }

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// Unsigned, so it has a meaning only while the wallet is not below _before; the test that
    /// spends horseshoes compares the wallet itself.
    /// </summary>
    private uint Gained => User.Wallet.Horseshoes - _before;
    /// <summary>
    /// An unfinished purchase can be recorded in two places, and both must be empty before it
    /// counts as closed. A missing list is read as the empty one.
    /// </summary>
    private static bool IsOpen => Preferences.Has("ProductInProcessing") || Preferences.GetText("StoreUnfinishedPurchases", "[]") != "[]";

    private void Play()
    {
        _run.Play();
        _run.Until(() => VantorelSDK.Instance.PurchasingAvailable);
    }

    private void Order()
    {
        // An outcome left from an earlier order would end the next wait at once.
        _outcome = null;
        // Success leaves the offer's ID and failure the translated reason, so one string tells
        // which callback ran.
        PurchaseManager.Purchase(OfferManager.GetStoreOffer(Offer), (offer, _) => _outcome = offer!.ID, (_, reason) => _outcome = BkLoc.T(reason));
    }

    private void OrderAndPay()
    {
        Order();
        World.Find<PaymentSheet>()!.Pay();
    }

    private void AssertEndsIn(string outcome)
    {
        _run.Until(() => _outcome != null);
        Assert.Equal((outcome, true, null), (_outcome, UIManager.Instance.AllowsAndroidBack, World.Find<ContactingStorePopup>()));
    }

    [Fact]
    public void EveryFailureOfTheStoreHasItsOwnText()
    {
        // Gremlins is no name of the enum and must get the text for Unknown. All reasons run in
        // one game, so each failure has to leave the store ready for the next order.
        foreach (string reason in Enum.GetNames<PurchaseFailureReason>().Append("Gremlins"))
        {
            _run.Services.Change("shop.payment", reason);
            OrderAndPay();
            AssertEndsIn(BkLoc.T("purchaseFailure_" + reason.Replace("Gremlins", "Unknown")));
            Assert.False(Preferences.Has("PurchaseInProgress"));
        }
        // The expected texts come from BkLoc.T as well, so a missing one could match itself above;
        // the reported problems give it away.
        Assert.DoesNotContain(_run.TakeProblems(), problem => problem.Contains("Missing localization"));
        Assert.Equal(0u, Gained);
    }

    [Theory]
    [InlineData("refuse", true)]
    [InlineData("loseReply", true)]
    [InlineData("refuse", false)]
    [InlineData("loseReply", false)]
    public void APaymentWithoutAnAnswerIsFinishedByTheNextStartOrTry(string disturbance, bool restarts)
    {
        _run.Services.Change($"answers.purchase.{disturbance}", "true");
        OrderAndPay();
        AssertEndsIn(BkLoc.T("purchaseError_serverFailure"));
        // The player sees a failure, but the payment is made and must stay on record until the
        // goods arrive.
        Assert.True(IsOpen);

        _run.Services.Change("player", "null");
        _run.Services.Change($"answers.purchase.{disturbance}", "false");
        if (restarts)
        {
            _run.Restart();
            Play();
        }
        else Order();
        _run.Until(() => !IsOpen);
        // A new order settles the old payment without opening another sheet, and the offer counts
        // as bought once.
        Assert.Equal((100u, 1u, null), (Gained, OfferManager.GetPurchaseCount(Offer), World.Find<PaymentSheet>()));
    }

    [Fact]
    public void APaymentThatOnlyTheStoreRemembersIsDeliveredAgain()
    {
        _run.Services.Change("answers.purchase.refuse", "true");
        OrderAndPay();
        _run.Until(() => _outcome != null);
        // With the game's own record gone, only the store's list of unfinished purchases can bring
        // the payment back.
        Preferences.Delete("ProductInProcessing");
        Preferences.Save();
        _run.Services.Change("player", "null");
        _run.Kill("answers.purchase");
        Play();
        _run.Until(() => !IsOpen);
        Assert.Equal(100u, Gained);
    }

    [Fact]
    public void AGameThatDiesBeforeThePaymentOwesNothingAndSellsAgain()
    {
        Order();
        _run.Services.Change("player", "null");
        _run.Restart();
        Play();
        Assert.Equal((false, 0u), (IsOpen, Gained));
        OrderAndPay();
        AssertEndsIn(Offer);
        Assert.Equal((false, 100u), (IsOpen, Gained));
    }

    [Fact]
    public void ARefusedPaymentIsCalledOff()
    {
        _run.Services.Change("answers.purchase.errorType", ErrorTypes.InvalidRequest);
        OrderAndPay();
        AssertEndsIn(BkLoc.T("purchaseError_serverFailure"));
        // A refusal as an invalid request closes the purchase, while a lost answer keeps it open.
        Assert.Equal((false, 0u), (IsOpen, Gained));
    }

    [Fact]
    public void APriceInCurrencyIsChargedOnceWhenTheReplyIsLost()
    {
        var offer = OfferManager.GetStoreOffer("cash_1000")!;
        _run.Services.Change("answers.purchase.loseReply", "true");
        PurchaseManager.Purchase(offer, (bought, _) => _outcome = bought!.ID, (_, _) => _outcome = "failed");
        _run.Until(() => GameRun.Offers("TRYAGAIN"));
        Assert.Null(World.Find<ContactingStorePopup>());
        _run.Services.Change("answers.purchase.loseReply", "false");
        _run.Press("TRYAGAIN");
        AssertEndsIn(offer.ID);
        // The first try's reply was lost and the second succeeded, yet the price is taken once.
        Assert.Equal(_before - offer.VcPrice.Horseshoes.Value, User.Wallet.Horseshoes);
    }

    [Fact]
    public void WhoLeavesAPurchaseWithoutAnAnswerStillHasTheBackKey()
    {
        FrontEndScene.Build();
        _run.Services.Change("answers.purchase.loseReply", "true");
        PurchaseManager.Purchase(OfferManager.GetStoreOffer("cash_1000"));
        Assert.False(UIManager.Instance.AllowsAndroidBack);
        _run.Press("TOTHESTABLE");
        Assert.True(UIManager.Instance.AllowsAndroidBack);
    }
}
