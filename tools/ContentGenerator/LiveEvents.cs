using Klavern.Configuration;
using Klavern.Scheduling;
using Klavern.Server;

namespace Klavern.ContentGenerator;

/// <summary>The pattern of the two events that always run; <see cref="EventCalendar"/> dates it, and chooses this fortnight's race and stallions.</summary>
internal static class LiveEvents
{
    private const string Start = "{start}", End = "{end}", Sunrise = "sunrise", Lantern = EventCalendar.Lantern;

    private sealed record Step(string Id, string Short, string Long, string Action, int Count, object Reward, string? Race = null);

    private sealed record Cup(string Name, Locations Location, TrackSurfaces Surface, int Distance, TrackDirections Direction,
        WeatherConditions Weather = WeatherConditions.CLEAR, TimeOfDay Time = TimeOfDay.DAY);

    private static readonly Cup[] Cups =
    [
        new("Sunrise Cup", Locations.SOONER_MEADOWS, TrackSurfaces.GRASS, 8, TrackDirections.TURN_LEFT),
        new("Skylark Sprint", Locations.PASADENA_PARK, TrackSurfaces.DIRT, 5, TrackDirections.TURN_RIGHT),
        new("Horizon Classic", Locations.MAURY_BY_THE_BAY, TrackSurfaces.GRASS, 11, TrackDirections.TURN_RIGHT, Time: TimeOfDay.SUNSET),
        new("Sunrise Mile", Locations.LOUISVILLE_DOWNS, TrackSurfaces.DIRT, 8, TrackDirections.TURN_LEFT, WeatherConditions.OVERCAST),
        new("Dewdrop Dash", Locations.VANCOUVER_DERBY, TrackSurfaces.GRASS, 6, TrackDirections.TURN_LEFT, WeatherConditions.RAINY),
        new("Skylark Stakes", Locations.UAE_MEYDAN, TrackSurfaces.DIRT, 10, TrackDirections.TURN_LEFT),
        new("Horizon Cup", Locations.ASBURY_PARK, TrackSurfaces.GRASS, 7, TrackDirections.TURN_RIGHT, WeatherConditions.OVERCAST, TimeOfDay.SUNSET),
    ];

    /// <summary>Each list gives its next entry with every fortnight. Their lengths have no common divisor: a festival comes back only after years.</summary>
    private static Dictionary<string, object[]> Rotation() => new()
    {
        ["cup_name"] = [.. Cups.Select(cup => cup.Name)],
        ["cup_location"] = [.. Cups.Select(cup => (object)cup.Location)],
        ["cup_conditions"] =
            [.. Cups.Select(cup => new { wea = cup.Weather, time = cup.Time, sur = cup.Surface, dir = cup.Direction, dis = cup.Distance })],
        ["cup_prize"] =
            [Award.Horseshoes(25), Award.Rest(100, 0, count: 3), Award.Cash(4000), Award.ActionPack(24), Award.Boost(Economy.BoostId("BURST"), 4)],
        ["work_prize"] = [.. ((string[])["SPEED", "HEART", "STAMINA", "START"]).Select(attribute => Award.Boost(Economy.BoostId(attribute), 2))],
    };

    /// <summary>It begins with what every stable can do and ends with the win.</summary>
    private static readonly Step[] Series =
    [
        new("train", "Morning work", "Train one of your horses.", Deeds.Train, 1, Award.Food("FOOD_OATS", 2)),
        new("feed", "Breakfast", "Feed a horse after its training.", Deeds.Feed, 1, Award.Cash(300)),
        new("breed", "A festival foal", "Breed a foal with any of your breeding rights.", Deeds.Breed, 1, Award.Horseshoes(10)),
        new("final", "Win the festival's race", "Any horse may start in the festival's race, even one that has raced this month, and as often as you like.",
            Deeds.RaceWin, 1, "{cup_prize}", "cup"),
        new("prize", "Finish the Sunrise Festival",
            "Do all four tasks, and a guest stallion is yours for one foal. He is always a little better than your best horse.",
            Deeds.CompleteQuest, 4, Award.Rolls(ShopOffers.GuestStallion)),
    ];

    private static readonly Step[] Nights =
    [
        new("night_starts", "Start in 6 night races",
            "Every class has one night race each month: look for the moon among all races. Online races at night count, too.",
            Deeds.EventRaceStart, 6, Award.Cash(600)),
        new("work", "Train 12 times", "Train 12 times before the lanterns go out.", Deeds.Train, 12, "{work_prize}"),
        new("wins", "Win 6 races", "Six wins in any class, and a breeder will lend you a stallion who is better than your best horse.",
            Deeds.RaceWin, 6, Award.Rolls(ShopOffers.GuestStallion)),
    ];

    public static void Write(Output output, Texts texts) => output.Json(EventCalendar.PatternType, new Dictionary<string, object>
    {
        [EventCalendar.Rotation] = Rotation(),
        [ConfigurationTypes.SeriesQuests] = Quests(texts, Sunrise, "series", Series),
        [ConfigurationTypes.DynamicQuests] = Quests(texts, Lantern, "dynamic", Nights),
        [ConfigurationTypes.ScheduleModule] = new
        {
            rcs = (object[])[Race("cup")],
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
                    body = texts.Add("news_festival_body",
                        "Four tasks in two weeks, the last of them a race, and a foal by a guest stallion for whoever does them all. "
                        + "Race and stallion are new with every festival. The race is extra: your horse can still run its race of the month."),
                },
            ],
        },
    });

    /// <summary>
    /// The Lantern Nights to which a race of the year belongs, if any: in each class and month one race in even fortnights and another in odd ones. From month
    /// to month it is one of another kind, so sometimes the recommended race and sometimes the richest.
    /// </summary>
    /// <param name="slot">Its place among the races of its class and month. A newcomer's first races, and the one that is open to all, belong to none.</param>
    public static string? OwnerOf(int slot, int month) => slot == 0 ? null : ((slot + month) % 4) switch
    {
        0 => EventCalendar.IdOf(Lantern, "{even}"),
        3 => EventCalendar.IdOf(Lantern, "{odd}"),
        _ => null,
    };

    private static string Dated(string id) => EventCalendar.IdOf(id, "{period}");
    private static string Title(Texts texts, string name) => texts.Add("event_" + name, name == Sunrise ? "Sunrise Festival" : "Lantern Nights");

    private static object[] Events(Texts texts) =>
    [
        Event(texts, Sunrise, "#E08A1E",
            ("tasks", "Festival tasks", "Four tasks lead to a guest stallion.", "Screen_LiveEvent"),
            ("gifts", "Festival gifts", "An extra parcel on each of three days.", "Popup_DailyBonus")),
        Event(texts, Lantern, "#7C6BD6",
            ("quests", "Night quests", "Race, train and win while the lanterns burn.", "Screen_Quests"),
            ("store", "Limited offers", "Feed and a spa day, for a short time only.", "PopupInAppPurchases&tab=featured&offer=" + Dated("hamper"))),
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
                criteria = (object[])[new { action = step.Action, count = step.Count, @params = ParametersOf(step, name) }],
            }),
        },
    };

    private static object? ParametersOf(Step step, string eventName) =>
        step.Race is not null ? new { race_id = Dated(step.Race) } : step.Action == Deeds.EventRaceStart ? new { event_id = Dated(eventName) } : null;

    /// <summary>It has no month, so only its task leads to it; and it is open to every horse.</summary>
    private static object Race(string id) => new
    {
        id = Dated(id), name = $"{{{id}_name}}", tier = 0,
        req = new { mxe = 8, rtr = false, lvl = (int?)null, age = (object?)null, grd = (object?)null, rtk = false },
        con = $"{{{id}_conditions}}", loc = $"{{{id}_location}}", fee = new { cash = 150 }, prs = new { cash = 1200 },
        lid = Dated(Sunrise), opp = new { mod = -0.05, tgr = (int?)null },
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
                    localizedDescriptions = texts.Add("bonus_festival", "The festival sends parcels of its own, on top of the daily ones."),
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
            offerId = Dated("pack_" + id), groupId = "festival", tier = 1, dgr = ShopOffers.BronzeShields, countDisplay = draws, sprite = "GachaMulti",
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
