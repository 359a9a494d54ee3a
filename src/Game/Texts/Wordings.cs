using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Chooses among texts that all fit. A text can have several wordings: under its key, and under "key_2", "key_3" and so on. What was heard lately
/// rests, also across races and starts of the game.
/// </summary>
public static class Wordings
{
    /// <summary>The preference that lists the keys heard so far, the latest last.</summary>
    internal const string Heard = "HeardWordings";

    /// <summary>A wording of one of these texts, from the third that has rested longest: it does not come back soon, nor in the old order.</summary>
    public static LocalizationKey Fresh(params IEnumerable<LocalizationKey> texts)
    {
        List<string> heard = [.. Preferences.GetText(Heard).Split(' ')];
        string[] rested = [.. texts.SelectMany(Of).OrderBy(heard.IndexOf).ThenBy(_ => SharedRandom.Value)];
        string chosen = rested[SharedRandom.Range(0, (rested.Length + 2) / 3)];
        heard.Remove(chosen);
        Preferences.SetText(Heard, string.Join(' ', heard.Append(chosen)).Trim());
        return chosen;
    }

    private static IEnumerable<string> Of(LocalizationKey text)
    {
        yield return text;
        for (int number = 2; BkLoc.Contains($"{text}_{number.ToDigits()}"); number++) yield return $"{text}_{number.ToDigits()}";
    }
}
