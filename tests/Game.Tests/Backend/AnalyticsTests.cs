/*
 * Checks what analytics reports contain. Two tests build a map and an economy delta by hand and
 * compare the exact result. The others act in a running game and look at the server's
 * analytics.log, at standard-events.log, at the collector's cached groups or at the active
 * tutorial step. Reports reach the server's log with a delay, so those tests flush the event
 * service and wait for a word from the last report before they read.
 */
using System.Text.Json;
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>What the reports hold. That they add up and arrive is shown by the script of the whole tutorial.</summary>
public class AnalyticsTests
{
    [Fact]
    public void AMapIsLowerCaseSkipsWhatIsAbsentAndKeepsTheFirstOfAName()
    {
        // "screen" repeats "Screen" once case is dropped, so "later" is lost. The null leaves no
        // key, the number 2 becomes the key "2", and the unnamed inner group goes under its own
        // name.
        var group = new Data("Group")
        {
            { "Screen", Screens.Screen_HorseActions }, { "screen", "later" }, { "absent", null }, { 2, new Range(5, 8) }, { "share", 1 / 3f },
            { "gifts", new List<string> { "Oats", "HAY" } }, new Data("Inner") { { "won", true }, { "cash", new Cash(1200) } },
        };
        // Numbers and truth values are written as text too, and list entries are put in lower case
        // like the rest.
        Assert.Equal(
            """{"group":{"screen":"screen_horseactions","2":"5 - 8","share":"0.3333333","gifts":["oats","hay"],"inner":{"won":"true","cash":"1200"}}}""",
            JsonSerializer.Serialize(new Dictionary<string, object?>().AddData(group)));
    }

    [Fact]
    public void ADeltaMergesItsEntriesAndDoesNotWrap()
    {
        // The true marks the bundle as spent, so its amounts turn negative, while awards count as
        // gains. Horseshoes occur in both and merge to -50 + 20 = -30. Four billion is more than
        // an int holds and must come out whole.
        var delta = new EconomyDelta
        {
            { new VirtualCurrencyBundle(50, 4_000_000_000, 0, 10), true },
            new Award[]
            {
                new VirtualCurrencyBundleAward { Horseshoes = 20, Actions = 5 }, new LeaseAward { NumberSlotsUnlocked = 2, DurationInMonths = 6, Count = 1 },
            },
        };
        // Entries stand in the order in which their names first came up, so the merged horseshoes
        // stay in front. The lease is named after its slots and months.
        Assert.Equal(["horseshoes -30 Hard", "cash -4000000000 Soft", "VERSUS_POINTS -10 Hard", "energy 5 Item", "2_slot-6_month_lease 1 Item"],
            delta.Select(entry => FormattableString.Invariant($"{entry.CurrencyName} {entry.Amount} {entry.Kind}")));
    }

    [Fact]
    public void AFoalAndACheaperFirstPackAreReportedAsTheyWere()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        var right = User.Inventory.AllItems.First(bin => bin.Type is Inventory.BreedingContract);
        Assert.True(run.Ask((done, failed) => Game.BreedHorses(User.CurrentHorse!.ID, right.Id, _ => done(), failed)));
        Assert.True(run.Ask((done, failed) => Game.VCPurchase("gacha_silver_single", _ => done(), failed)));
        PublisherSdk.VantorelSDK.Instance.EventService.Flush();
        string log = DataFolder.PathOf("server", "analytics.log");
        // The roll was made after the breeding, so its arrival is the sign to wait for.
        run.Until(() => File.Exists(log) && File.ReadAllText(log).Contains("gacha.roll"));

        var breeding = Attribute("breeding", "event_custom");
        Assert.Equal(16, breeding.GetProperty("foal_phenotype").EnumerateObject().Count());
        Assert.Equal("foal", breeding.GetProperty("foal_stats").GetProperty("maturity").GetString());
        Assert.Equal(User.Stable.Foals.Count.ToDigits(), breeding.GetProperty("player_stats").GetProperty("foal_count").GetString());
        // The player starts with 50,000 horseshoes, so the difference is the price really paid, as
        // a negative number. A report with the normal price of the pack would not match.
        Assert.Equal(User.Wallet.Horseshoes - 50_000L, Attribute("gacha.roll", "economy_delta").GetProperty("horseshoes").GetInt64());

        // The wanted property is itself JSON kept as a string, so it is parsed a second time.
        // Single fails if the event was reported twice or not at all.
        JsonElement Attribute(string name, string key) =>
            JsonSerializer.Deserialize<JsonElement>(File.ReadLines(log).Select(line => JsonSerializer.Deserialize<JsonElement>(line))
            .Single(record => record.GetProperty("event_name").GetString() == name).GetProperty(key).GetString()!);
    }

    [Fact]
    public void WhatIsBoughtAndUsedAddsUpToTheWallet()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        // Cash, horseshoes and actions before anything is bought, in the form that the check at
        // the end takes as its starting point.
        string start = $"{User.Wallet.Cash},{User.Wallet.Horseshoes},{User.Wallet.Actions}";
        foreach (string offer in (string[])["cash_1000", "gacha_bronze_single", "action_full_recharge_1"])
            Assert.True(run.Ask((done, failed) => Game.VCPurchase(offer, _ =>
            {
                // Reports before done, so the entry is made by the time Ask returns, and only for
                // a purchase that succeeded.
                AnalyticsReporter.ReportEconomyTransaction(OfferManager.GetStoreOffer(offer));
                done();
            }, failed)));
        Assert.True(run.Ask((done, failed) => Game.UseActionRefill(User.Inventory.GetActionPacks()[0].Id, done, failed)));
        var training = TrainingChoice.Compose(TrainingType.SURFACE_DIRT, TrainingType.COMP_SOLO, TrainingType.EXERTION_LIGHT,
            OfferManager.GetStoreOffer("training_boost_noboost"));
        Assert.True(run.Ask((done, failed) => Game.TrainHorse(User.CurrentHorse!.ID, training, itemID: null, done, failed)));
        PublisherSdk.VantorelSDK.Instance.EventService.Flush();
        string log = DataFolder.PathOf("server", "analytics.log");
        // The surface belongs to the training, the last thing done here.
        run.Until(() => File.Exists(log) && File.ReadAllText(log).Contains("track_surface"));
        // Null is the good answer: start and reported changes together give the present wallet.
        Assert.Null(new AnalyticsPilotAid().Checks["reported-money"](start));
        // Training without a boost is chosen through an offer of its own, which must not show up
        // as something bought or used.
        Assert.DoesNotContain("noboost", File.ReadAllText(log));
    }

    [Fact]
    public void CachedGroupsAreBuiltOnceAndFollowStableAndInventory()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        var horse = User.CurrentHorse!;
        // The rights are kept as text, so that a later change to the cached value cannot change
        // what they are compared with.
        var (before, rights) = (AnalyticsCollector.GetHorseData(horse)!, JsonSerializer.Serialize(AnalyticsCollector.BreedingRightsInventory.GetValue()));
        // The same object, not merely an equal one: a lookup by ID must find the group built for
        // the horse.
        Assert.Same(before, AnalyticsCollector.GetHorseData(horse.ID));

        Assert.True(run.Ask(Game.AdvanceMonth));
        // The old group must keep the old age. If the cache changed it in place, both sides would
        // be the same and this would fail.
        Assert.NotEqual(before["age"].GetValue(), AnalyticsCollector.GetHorseData(horse)!["age"].GetValue());
        Assert.True(run.Ask((done, failed) => Game.VCPurchase("gacha_silver_single", _ => done(), failed)));
        Assert.NotEqual(rights, JsonSerializer.Serialize(AnalyticsCollector.BreedingRightsInventory.GetValue()));
        Assert.Null(AnalyticsCollector.GetHorseData("no such horse"));
    }

    [Fact]
    public void TheOlderFunnelResumesFollowsScreensAndTellsOfAMissedStep()
    {
        using var run = new GameRun("player=first foal V2");
        run.Play();
        Assert.Equal("BreedingMonth", TutorialStepReporter.ActiveStep);
        // Loading a screen is enough to move the older funnel on.
        UIManager.OnScreenLoad.Raise(Screens.Screen_RaceHorses, Screens.SCREEN_NONE);
        Assert.Equal("AddBreedingHorses", TutorialStepReporter.ActiveStep);
        // A step of the V3 tutorial must leave the older funnel alone. The V2 step after it is not
        // the one due, so the funnel jumps to the step behind it and logs the mismatch.
        TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V3, "v3_firstbreeding");
        TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V2, "ViewQuests");
        Assert.Equal("FirstdailyBonus", TutorialStepReporter.ActiveStep);
        // Exactly one mismatch may be logged, and it names the step that was active before the
        // jump.
        Assert.Contains("\"reportedstepindex\":\"29\",\"activestep\":\"addbreedinghorses\"",
            Assert.Single(File.ReadLines(DataFolder.PathOf("standard-events.log")), line => line.Contains("Mismatched")));
        // A visit while another step is active changes nothing. Once VisitInbox is set as active,
        // the same visit completes it, and an empty name follows as no step is left.
        VisitInbox();
        Assert.Equal("FirstdailyBonus", TutorialStepReporter.ActiveStep);
        TutorialStepReporter.ActiveStep = "VisitInbox";
        VisitInbox();
        Assert.Equal("", TutorialStepReporter.ActiveStep);

        void VisitInbox()
        {
            PopupLoader.LoadPopup(Popups.Popup_Inbox);
            run.Pass(0.1);
            PopupLoader.CloseAllPopups();
            run.Until(() => !PopupLoader.AnyPopupsShown);
        }
    }
}
