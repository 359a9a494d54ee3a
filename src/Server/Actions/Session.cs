using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>The actions that start a session and store what the player says about himself.</summary>
internal static class Session
{
    private static readonly TimeSpan SeasonLength = TimeSpan.FromDays(7);

    /// <summary>The languages the game has texts in, by the names it sends.</summary>
    private static readonly HashSet<string> Languages =
    [
        "English", "French", "Italian", "German", "Spanish", "Chinese", "Japanese", "Arabic", "Portuguese", "Russian",
        "Turkish", "Indonesian", "ChineseTraditional", "Korean",
    ];

    public static InitializeSessionResponse Initialize(Turn turn, InitializeSessionRequest request)
    {
        Describe(turn.Player.Demographics, request.DemographicUpdates);
        GiftBox.ForgetOldNews(turn.Player);
        DailyBonus.Grant(turn);
        turn.KnownSignatures = request.DataHunkIds ?? [];
        return new InitializeSessionResponse
        {
            AuthoritativeTime = turn.Now,
            SeasonPeriodConfig = new SeasonPeriodConfig { OnlinePeriodDuration = SeasonLength },
            ConfigDataRoot = turn.ContentRoot,
            ConfigurationSpecifications = [.. turn.Rules.Files.Select(file =>
                new ConfigurationSpecification { Type = file.Type, Url = file.Address, Signature = file.Signature })],
            DebugErrorMessage = "",
        };
    }

    public static SetDemographicsResponse SetDemographics(Turn turn, SetDemographicsRequest request)
    {
        if (!Describe(turn.Player.Demographics, request.DemographicUpdates)) throw new Refusal("No such age or language.");
        return new SetDemographicsResponse();
    }

    public static DeleteUserDataResponse AllowDeletion(Turn turn, DeleteUserDataRequest request)
    {
        if (!turn.Development.DeletesPlayers) throw new Refusal("Deleting players is switched off.");
        if (request.UserId != turn.Player.IdentityId) throw new Refusal("A player can delete only himself.");
        return new DeleteUserDataResponse();
    }

    /// <summary>
    /// Stores what the game says about the player, as far as it is valid, and says whether all of it was. Other keys are none of the server's
    /// business.
    /// </summary>
    private static bool Describe(Demographics demographics, Dictionary<string, string>? updates)
    {
        bool allValid = true;
        if (updates?.GetValueOrDefault(DemographicKeys.MinimumAge) is { } age)
        {
            if (uint.TryParse(age, out uint years) && years <= 99) demographics.MinimumAge = years;
            else allValid = false;
        }
        if (updates?.GetValueOrDefault(DemographicKeys.Language) is { } language)
        {
            if (Languages.Contains(language)) demographics.Language = language;
            else allValid = false;
        }
        return allValid;
    }
}
