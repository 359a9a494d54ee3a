using System.Text.Json.Serialization;
using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>
/// The profanity filter: has names that the player chose checked, since others read them. A name never gets stuck here: when the service cannot be
/// asked, it goes through as it is.
/// </summary>
public sealed partial class BkProfanityFilter : BkSingleton<BkProfanityFilter>
{
    private const string ToastLayout = "Prefabs/Components/ProfanityCheckPopup";
    private const string TooBusy = "HTTP 503";
    private const int MostRetries = 3;
    private const double SecondsBetweenTries = 0.5;

    private static readonly EngineLogger Log = new("BkProfanityFilter");

    private sealed record PurifyResponse([property: JsonPropertyName("rsp")] ResponseBody? Body);
    private sealed record ResponseBody(
        [property: JsonPropertyName("text")] string? Text, [property: JsonPropertyName("@attributes")] ResponseAttribs? Attributes);
    private sealed record ResponseAttribs([property: JsonPropertyName("stat")] string? Stat, [property: JsonPropertyName("code")] string? Code);

    /// <param name="onComplete">Gets the name to use: the same, a cleaned one or a replacement.</param>
    /// <param name="isUserName">The stable's name, which must differ from other players' when it is replaced.</param>
    public static void ApiProfanityCheck(string origWord, Action<string>? onComplete, bool isUserName) => Check(origWord, onComplete, isUserName, tries: 0);

    private static void Check(string word, Action<string>? onComplete, bool isUserName, int tries)
    {
        string address = AddressFor(word);
        var toast = Layouts.Instantiate<ProfanityCheckerPopup>(ToastLayout, UIManager.Instance.LayerToaster);
        toast.Show(word);
        if (BuildSettings.Current.ProfanityService.Length == 0) Fail("");
        else WebApi.Get<PurifyResponse>(address, reply =>
        {
            if (reply.Body is { Text: { } cleaned, Attributes.Stat: "ok" }) Finish(cleaned);
            else Fail(reply.Body?.Attributes?.Code ?? "");
        }, (_, _) => Fail(""), retries: 0);

        void Fail(string code)
        {
            Log.Error("Failed profanity check API call: error " + code);
            Log.Error("Failed profanity check API: " + WebAddress.ForLog(address));
            if (code == TooBusy && tries < MostRetries)
            {
                toast.Node.Destroy();
                Log.Warning("Calling ApiProfanityCheck again for " + WebAddress.ForLog(address));
                BkUtils.CallbackWithDelay(() => Check(word, onComplete, isUserName, tries + 1), SecondsBetweenTries);
                return;
            }
            if (code == TooBusy) Log.Error("Tried 3 times to do a profanity check, giving up and letting it through...");
            AudioManager.Instance?.PlayErrorSmall();
            Finish(word);
        }

        void Finish(string text)
        {
            string name = text.Contains("***", StringComparison.Ordinal) ? Replacement(isUserName) : text;
            Log.Info("Returning word: " + name);
            toast.Hide(name, () =>
            {
                toast.Node.Destroy();
                onComplete?.Invoke(name);
            });
        }
    }

    private static string Replacement(bool isUserName) => isUserName
        ? BkLoc.T("profanity-replacement-user", new BkLocHash("number", SharedRandom.Range(100_000, 999_999).ToString(BkLoc.Culture)))
        : BkLoc.T("profanity-replacement");

    private static string AddressFor(string word)
    {
        string language = LanguageHelper.Get2LetterISOCodeFromSystemLanguage().ToLowerInvariant();
        return $"{BuildSettings.Current.ProfanityService}/services/rest/?api_key={Uri.EscapeDataString(BuildSettings.Current.ProfanityKey)}"
            + $"&method=webpurify.live.replace&format=json&replacesymbol=*&lang={language}&text={Uri.EscapeDataString(word)}";
    }
}
