/*
 * Turns the rule files found at start into the set for one event period. Of swaps or trims the
 * event pattern and the news, lets EventCalendar.Dated merge the events in, patches the runtime
 * file, and adds the test files that the settings ask for. Changed content goes through
 * ConfigurationFile.Of, so it gets a new hash and with it a new address. The result must be
 * offered to the ContentHost, which serves only addresses it knows.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Klavern.Configuration;

namespace Klavern.Server;

/// <summary>The rule files as the calendar and development settings change them: the game reads the same ones as the server.</summary>
internal static class DevelopmentFiles
{
    public static List<ConfigurationFile> Of(ContentHost content, DevelopmentSettings settings, int eventPeriod)
    {
        // Thinning has to come first, because Dated uses up the pattern and leaves it out of its
        // result. Dated also needs exactly one pattern file, so without events the pattern becomes
        // "{}" instead of being dropped.
        List<ConfigurationFile> files = [.. EventCalendar.Dated([.. content.Configuration.Select(file => Thinned(file, settings.Events))], eventPeriod)
            .Select(file => file.Type == ConfigurationTypes.Runtime ? Changed(file, settings) : file)];
        if (settings.Meeting) files.Add(TestMeeting.File());
        if (settings.TestDevice) files.Add(TestOffers());
        // Offering an unchanged file again just replaces an entry with the same bytes. Addresses
        // from earlier calls stay, so a game that holds an older list can still load it.
        foreach (ConfigurationFile file in files) content.Offer(file);
        return files;
    }

    /// <summary>Store offers for testing: free action points for the developer menu; no tab of the store lists them.</summary>
    private static ConfigurationFile TestOffers() => ConfigurationFile.Of("offermodule", ".json", """
        {"name":"tests","storeOffers":[{"offerId":"test_actions","title":"actionslabel","countDisplay":48,"sprite":"action_full_recharge",
        "awards":[{"type":"vcBundle","data":{"actions":48}}]}]}
        """u8.ToArray());

    private static ConfigurationFile Thinned(ConfigurationFile file, EventSupply events) => (events, file.Type) switch
    {
        (EventSupply.None, EventCalendar.PatternType) => ConfigurationFile.Of(file.Type, ".json", "{}"u8.ToArray()),
        (EventSupply.None, ConfigurationTypes.News) => ConfigurationFile.Of(file.Type, ".json", """{"items":[]}"""u8.ToArray()),
        (EventSupply.Plain, EventCalendar.PatternType) => WithoutIconsAndCards(file),
        _ => file,
    };

    private static ConfigurationFile WithoutIconsAndCards(ConfigurationFile pattern)
    {
        JsonNode content = JsonNode.Parse(pattern.Bytes)!;
        foreach (JsonObject offer in content[ConfigurationTypes.OfferModule]!["interstitialOffers"]!.AsArray().Cast<JsonObject>())
        {
            offer.Remove("iconImageUrlPath");
            offer.Remove("displayCards");
        }
        return ConfigurationFile.Of(pattern.Type, ".json", JsonSerializer.SerializeToUtf8Bytes(content));
    }

    private static ConfigurationFile Changed(ConfigurationFile runtime, DevelopmentSettings settings)
    {
        // Only null means "not set": a cap of 0 is written. With nothing set, the file keeps its
        // bytes and address.
        if (settings is { PointSeconds: null, PointCap: null, Tutorial: null }) return runtime;
        JsonObject values = JsonNode.Parse(runtime.Bytes)!.AsObject();
        if (settings.PointSeconds is { } seconds) values["actionDripTime"] = seconds;
        if (settings.PointCap is { } cap) values["actionsCap"] = cap;
        if (settings.Tutorial is { } tutorial) values["tv"] = tutorial;
        return ConfigurationFile.Of(runtime.Type, ".json", JsonSerializer.SerializeToUtf8Bytes(values));
    }
}
