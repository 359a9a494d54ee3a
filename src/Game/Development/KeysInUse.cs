using System.Reflection;
using System.Reflection.Emit;
using System.Text.Json;
using System.Text.RegularExpressions;
using Klavern.Engine;
using Klavern.PublisherSdk;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>
/// The text keys that the game, the publisher's views, the server and the web pages can ask for. Those of layouts and rule files are
/// checked where these are: by the layout checker and the content generator. Coats and genes have a test of their own.
/// </summary>
internal static partial class KeysInUse
{
    private const int LargestField = 12, LongestRace = 14;
    private const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    public static IEnumerable<(string Place, string Key)> All() =>
        [.. Converted(), .. Written(), .. Families().SelectMany(family => family).Select(key => ("formed while the game runs", key))];

    /// <summary>Keys that code puts together, each family from the values that it is made of.</summary>
    private static IEnumerable<IEnumerable<string>> Families() =>
    [
        from type in typeof(KeysInUse).Assembly.GetTypes()
        where type.BaseType is { IsGenericType: true } parent && parent.GetGenericTypeDefinition() == typeof(BkSingleton<>)
        select "loading" + type.FullName,
        Each<BkLoc.Language>(), Numbered("shortMonth", 12), Numbered("longMonth", 12), Numbered("weekday", 7),
        typeof(Model.GameActions).GetFields().Select(action => (string)action.GetRawConstantValue()!),

        Each<Locations>(), Each<TrackSurfaces>(), Each<TrackDirections>(), Each<WeatherConditions>(), Each<TimeOfDay>(), Each<RaceTiers>(),
        from weather in Enum.GetValues<WeatherConditions>() from time in Enum.GetValues<TimeOfDay>() from furlongs in Enumerable.Range(1, LongestRace)
        select new RaceConditions { Weather = weather, Time = time, Distance = furlongs, Direction = TrackDirections.TURN_RIGHT }.Speed,
        Shares().Select(RaceTexts.Chance),
        Numbered("commentaryFiller", LongestRace), Numbered("commentaryFurlong", LongestRace),
        Numbered("place", LargestField), Numbered("finishResult", LargestField),
        Server.StrongestEffect.Remarks,

        Each<HorseTiers>(), Enum.GetValues<HorseTiers>().Skip(1).Select(tier => "promotion" + tier), Each<RunningStyle>(),
        Enum.GetValues<HorseAttributes>().Where(name => name < HorseAttributes.FORM).SelectMany(name => Both($"{name}", $"horseCard{name}Information")),
        Each<SkillName>("skill_", "_short"), Each<SkillName>("skill_", "_long"),
        Each<SkillName>("learned").Append("learnedOnTheWay").SelectMany(start => Each<SkillLevel>(start)),
        Shares().Select(FoalIsBornScreen.DescribeByPotential),
        from letter in (string[])[Grade.A, Grade.S] select FoalIsBornScreen.Describe(Grade.FromLetter(letter), potential: 0),

        Each<FoodType>(), Each<FoodType>(end: "_details"), TrainingChoices().Select(choice => $"{LocKeyBuilder.GenerateTrainingToggleKey(choice)}"),
        TrainingChoices().Where(choice => choice < TrainingType.SURFACE_LAST).SelectMany(surface => Both("unlocked_" + surface, "about_" + surface)),

        Each<WagerTypes>("wager_"), Enum.GetValues<ChatState>().Skip(1).Select(state => "chatStatus_" + state),
        Each<PurchaseFailureReason>("purchaseFailure_"),
        JsonSerializer.Deserialize<string[]>(Assets.Load<string>("SupportQuestions")!)!
            .SelectMany(topic => Both($"sdk_faq_{topic}", $"sdk_faq_{topic}_answer")),
    ];

    private static IEnumerable<string> Each<T>(string start = "", string end = "") where T : struct, Enum =>
        Enum.GetNames<T>().Select(name => start + name + end);

    private static IEnumerable<string> Numbered(string start, int last) => Enumerable.Range(1, last).Select(number => start + number.ToDigits());

    private static IEnumerable<float> Shares() => Enumerable.Range(0, 101).Select(percent => percent / 100f);

    private static string[] Both(string one, string other) => [one, other];

    private static IEnumerable<TrainingType> TrainingChoices() =>
        Enum.GetValues<TrainingType>().Where(type => $"{type}".Split('_')[^1] is not ("FIRST" or "LAST"));

    /// <summary>Every literal that the compiler turns into a <see cref="LocalizationKey"/>, whatever method it is handed to.</summary>
    private static IEnumerable<(string, string)> Converted()
    {
        var module = typeof(LocalizationKey).Module;
        var toKey = typeof(LocalizationKey).GetMethod("op_Implicit", [typeof(string)])!;
        byte[] conversion = [(byte)OpCodes.Call.Value, .. BitConverter.GetBytes(toKey.MetadataToken)];
        foreach (var method in module.GetTypes().SelectMany(type => type.GetMembers(Declared)).OfType<MethodBase>())
        {
            byte[] code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
            for (int at = 0; at + 7 < code.Length; at++)
            {
                // A literal's token ends in 0x70. One arm of "a ? b : c" jumps to the conversion.
                if (code[at] != OpCodes.Ldstr.Value || code[at + 4] != 0x70) continue;
                int next = code[at + 5] == OpCodes.Br_S.Value ? at + 7 + (sbyte)code[at + 6] : at + 5;
                if (code.AsSpan(next).StartsWith(conversion) && module.ResolveString(BitConverter.ToInt32(code, at + 1)) is { Length: > 0 } key)
                    yield return ($"{method.DeclaringType}.{method.Name}", key);
            }
        }
    }

    /// <summary>Text keys that are written as plain strings, found by searching the files. Only a working copy has the sources.</summary>
    private static IEnumerable<(string, string)> Written() =>
        [.. Search("../src", "*.cs", KeyInSource()), .. Search("pages", "*.html", KeyInPage()), .. Search("settings", "StoreCatalogue.json", KeyOfProduct())];

    private static IEnumerable<(string, string)> Search(string contentFolder, string files, Regex key) =>
        from folder in (string[])[Path.GetFullPath(ContentFolder.File(contentFolder))]
        where Directory.Exists(folder)
        from file in Directory.EnumerateFiles(folder, files, SearchOption.AllDirectories)
        from use in key.Matches(File.ReadAllText(file))
        select (file, use.Groups["key"].Value);

    /// <summary>Matches a key with values, a key of the publisher's views, or one that the server sends.</summary>
    [GeneratedRegex("""
        (?:new\ LocalizationKey|TextSource\.Get)\("(?<key>(?!sheet_)[^"]+)"[,)]
        |"(?<key>(?:season_(?:award|offer|stats|notif)|ad_gift|chat_rival|sponsor_error)_\w+)"
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex KeyInSource();

    [GeneratedRegex(@"\{(?<key>\w+)\}")]
    private static partial Regex KeyInPage();

    [GeneratedRegex(@"""Title"": ""(?<key>\w+)""")]
    private static partial Regex KeyOfProduct();
}
