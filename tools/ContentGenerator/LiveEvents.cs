using Klavern.Configuration;
using Klavern.Scheduling;
using Klavern.Server;

namespace Klavern.ContentGenerator;

/// <summary>The pattern of the two events that always run; <see cref="EventCalendar"/> dates it.</summary>
internal static class LiveEvents
{
    private const string Start = "{start}", End = "{end}", Sunrise = "sunrise", Lantern = "lantern";

    private sealed record Step(string Id, string Short, string Long, string Action, int Count, object Reward, string? Race = null);

    private static readonly Step[] Series =
    [
        new("trial", "Win the Daybreak Dash", "Any horse may start, even one that has raced this month.", Deeds.RaceWin, 1, Award.Cash(500), "daybreak"),
        new("train", "Morning work", "Train one of your horses.", Deeds.Train, 1, Award.Food("FOOD_OATS", 2)),
        new("feed", "Breakfast", "Feed a horse after its training.", Deeds.Feed, 1, Award.Cash(300)),
        new("final", "Win the Sunrise Cup", "The festival's big race.", Deeds.RaceWin, 1, Award.Horseshoes(15), "cup"),
        new("breed", "A festival foal", "Breed a foal with any of your breeding rights.", Deeds.Breed, 1, Award.Horseshoes(10)),
        new("prize", "Finish the Sunrise Festival", "Do all five tasks for a breeding right.", Deeds.CompleteQuest, 5, Award.BreedingRight("breeding_037")),
    ];

    private static readonly Step[] Nights =
    [
        new("starts", "Start in 15 races", "Start in 15 races before the lanterns go out.", Deeds.RaceStart, 15, Award.Cash(600)),
        new("work", "Train 12 times", "Train 12 times before the lanterns go out.", Deeds.Train, 12, Award.Boost("boost_speed")),
        new("wins", "Win 6 races", "Six wins in any class, and a breeder will lend you his stallion.", Deeds.RaceWin, 6, Award.BreedingRight("breeding_030")),
    ];

    public static void Write(Output output, Texts texts) => output.Json(EventCalendar.PatternType, new Dictionary<string, object>
    {
        [ConfigurationTypes.SeriesQuests] = Quests(texts, Sunrise, "series", Series),
        [ConfigurationTypes.DynamicQuests] = Quests(texts, Lantern, "dynamic", Nights),
        [ConfigurationTypes.ScheduleModule] = new
        {
            rcs = (object[])
            [
                Race("daybreak", "Daybreak Dash", TrackSurfaces.DIRT, TimeOfDay.DAY, 5, new { actions = 2 }, 600, -0.05),
                Race("cup", "Sunrise Cup", TrackSurfaces.GRASS, TimeOfDay.SUNSET, 8, new { cash = 150 }, 1200, 0),
            ],
        },
        [ConfigurationTypes.DailyBonus] = Bonus(texts),
        [ConfigurationTypes.OfferModule] = new { interstitialOffers = Events(texts), storeOffers = (object[])[Hamper(texts)], gachaOffers = Packs(texts) },
        [ConfigurationTypes.News] = new
        {
            items = (object[])
            [
                new
                {
                    id = Dated("festival"), date = Start, title = texts.Add("news_festival_title", "The Sunrise Festival is on"),
                    body = texts.Add("news_festival_body", "Five tasks in two weeks, and a breeding right for whoever does them all. "
                        + "Its races are extra: your horse can still run its race of the month."),
                },
            ],
        },
    });

    private static string Dated(string id) => $"event_{id}_{{period}}";
    private static string Title(Texts texts, string name) => texts.Add("event_" + name, name == Sunrise ? "Sunrise Festival" : "Lantern Nights");

    private static object[] Events(Texts texts) =>
    [
        Event(texts, Sunrise, "#E08A1E",
            ("tasks", "Festival tasks", "Five tasks lead to a breeding right.", "Screen_LiveEvent"),
            ("gifts", "Festival gifts", "An extra parcel on each of three days.", "Popup_DailyBonus")),
        Event(texts, Lantern, "#7C6BD6",
            ("quests", "Night quests", "Race, train and win while the lanterns burn.", "Screen_Quests"),
            ("store", "Lantern hamper", "Feed and a spa day, for a short time only.", "PopupInAppPurchases&tab=featured")),
    ];

    private static object Event(Texts texts, string name, string colour, params (string Id, string Title, string Body, string Target)[] cards) => new
    {
        offerId = Dated(name), eventTitle = Title(texts, name), highlightColor = colour, startDate = Start, expirationDate = End,
        iconImageUrlPath = $"pictures/events/{name}-icon.png", bannerImageUrlPath = $"pictures/events/{name}-banner.png",
        fullScreenImageUrlPath = $"pictures/events/{name}-screen.png",
        displayCards = cards.Select(card => new
        {
            title = texts.Add($"event_{name}_{card.Id}", card.Title), body = texts.Add($"event_{name}_{card.Id}_body", card.Body),
            imageUrl = $"pictures/events/{name}-{card.Id}.png", deepLink = "vantorel://com.brackwell.klavernturf/goto?screen=" + card.Target,
        }),
    };

    private static object Quests(Texts texts, string name, string type, Step[] steps) => new
    {
        questlists = (object[])
        [
            new
            {
                id = Dated(name), title = Title(texts, name), type, quests = steps.Select(step => Dated(step.Id)),
                startDate = Start, endDate = End, linkedInterstitialOfferId = Dated(name),
            },
        ],
        quests = new
        {
            quests = steps.Select(step => new
            {
                id = Dated(step.Id), infoshort = texts.Add($"quest_event_{step.Id}_short", step.Short),
                infolong = texts.Add($"quest_event_{step.Id}_long", step.Long),
                type, awards = (object[])[step.Reward], show_progress_options = "only_on_complete",
                criteria = (object[])[new { action = step.Action, count = step.Count,
                    @params = step.Race is null ? null : new { race_id = Dated(step.Race) } }],
            }),
        },
    };

    /// <summary>It has no month, so only its task leads to it; and it is open to every horse.</summary>
    private static object Race(string id, string name, TrackSurfaces surface,
        TimeOfDay time, int distance, object fee, int purse, double field) => new
        {
            id = Dated(id), name, tier = 0,
            req = new { mxe = 8, rtr = false, lvl = (int?)null, age = (object?)null, grd = (object?)null, rtk = false },
            con = new { wea = WeatherConditions.CLEAR, time, sur = surface, dir = TrackDirections.TURN_LEFT, dis = distance },
            loc = Locations.SOONER_MEADOWS, fee, prs = new { cash = purse }, lid = Dated(Sunrise), opp = new { mod = field, tgr = (int?)null },
        };

    private static object Bonus(Texts texts)
    {
        (string Id, string Title, string Sprite, int Count, object Award)[] days =
        [
            ("gift_1", "{countDisplay} cash", "cash01", 100, Award.Cash(100)), ("gift_2", "{countDisplay} oats", "food_oats", 2, Award.Food("FOOD_OATS", 2)),
            ("gift_3", "{countDisplay} horseshoes", "gold01", 5, Award.Horseshoes(5)),
        ];
        return new
        {
            collections = (object[])
            [
                new
                {
                    configId = Dated("gifts"), bonusAwardIds = days.Select(day => Dated(day.Id)), looping = false, startDate = Start, expirationDate = End,
                    localizedDescriptions = texts.Add("bonus_festival", "The festival sends parcels of its own, one for each of three visits."),
                    linkedInterstitialOfferId = Dated(Sunrise),
                },
            ],
            bonusAwards = days.Select(day => new
            {
                awardId = Dated(day.Id), count = day.Count, sprite = day.Sprite, title = texts.Add("bonus_event_" + day.Id, day.Title),
                subtext = Title(texts, Sunrise), awards = (object[])[day.Award],
            }),
        };
    }

    /// <summary>The bronze pack's studs: one draw as a present, and five for a little less than usual.</summary>
    private static object[] Packs(Texts texts)
    {
        return [Pack("one", 1, "A present", new { }, cap: 1), Pack("five", 5, "Five for less", new { horseshoes = 400 }, cap: null)];

        object Pack(string id, int draws, string call, object vcPrice, int? cap) => new
        {
            offerId = Dated("pack_" + id), groupId = "festival", tier = 1, dgr = (int[])[1499, 2332], countDisplay = draws, sprite = "GachaMulti",
            tags = (string[])["gacha_pack", "featured"], title = texts.Add("offer_event_pack", "Festival pack"),
            description = texts.Add("offer_event_pack_" + id, call), awards = (object[])[Award.Rolls([.. Enumerable.Repeat("roll_bronze", draws)])],
            vcPrice, purchaseCap = cap, startDate = Start, expirationDate = End, linkedInterstitialOfferId = Dated(Sunrise),
        };
    }

    private static object Hamper(Texts texts) => new
    {
        offerId = Dated("hamper"), countDisplay = 0, sprite = "bundle_feed", tags = (string[])["featured", "bundle"],
        title = texts.Add("offer_event_hamper", "Lantern hamper"),
        awards = (object[])[Award.Food("FOOD_OATS", 6), Award.Food("FOOD_TREATS", 4), Award.Rest(100, 0)],
        vcPrice = new { horseshoes = 15 }, purchaseCap = 2, startDate = Start, expirationDate = End, linkedInterstitialOfferId = Dated(Lantern),
    };
}
