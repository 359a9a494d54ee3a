using System.Text.RegularExpressions;
using Klavern.Model;

namespace Klavern.Server;

/// <summary>The online profiles: the player's own, and those of the others.</summary>
internal static partial class Profiles
{
    public static Companion Own(Turn turn)
    {
        OnlineProfile profile = turn.Player.OnlineProfile;
        return new Companion(turn.PublicToken, profile.UserName ?? "", turn.Player.Stable.Colors,
            profile.FlagCode ?? "", turn.Player.OnlineActivity.OwnerLevel);
    }

    public static string OwnPicture(Turn turn) => turn.Player.OnlineProfile.PictureURL is { Length: > 0 } picture ? picture : turn.Player.Stable.Colors.Pattern;

    public static SetOnlineProfileResponse Set(Turn turn, SetOnlineProfileRequest request)
    {
        string flag = request.FlagCode?.ToUpperInvariant() ?? "", picture = request.ProfilePictureURL ?? "";
        // The port is another at the next start.
        if (picture.StartsWith(turn.ContentRoot, StringComparison.Ordinal)) picture = picture[turn.ContentRoot.Length..];
        if (!NameRule.IsValid(request.StableName)) throw new Refusal("This name is not allowed.");
        if (!CountryFlags.Codes.Contains(flag)) throw new Refusal("There is no such flag.");
        if (picture != "" && !JockeySilk.TextureList.Contains(picture) && !OwnHostsPicture().IsMatch(picture)) throw new Refusal("There is no such picture.");

        OnlineProfile profile = turn.Player.OnlineProfile;
        if ((profile.UserName, profile.FlagCode, profile.PictureURL) == (request.StableName, flag, picture)) return new SetOnlineProfileResponse();
        (profile.UserName, profile.FlagCode, profile.PictureURL) = (request.StableName, flag, picture);
        turn.Player.Notes.Online = turn.Player.Notes.Online.WithRowChanged(turn.Now);
        return new SetOnlineProfileResponse();
    }

    public static GetUserDetailsResponse Details(Turn turn, GetUserDetailsRequest request)
    {
        if (request.UserToken == turn.PublicToken)
            return new GetUserDetailsResponse { UserToken = turn.PublicToken, Stable = turn.Player.Stable, Logbook = turn.Player.Logbook };
        Rival rival = turn.Companions.Rivals.FirstOrDefault(rival => rival.Owner.Token == request.UserToken) ?? throw new Refusal("There is no such stable.");
        return new GetUserDetailsResponse
        {
            UserToken = rival.Owner.Token, Stable = StableOf(turn, rival), Logbook = new Logbook { LoggedHorses = [], LoggedSeasons = [] },
        };
    }

    /// <summary>A rival's stable as its profile shows it. Its horses have run the races in which the player met them.</summary>
    private static Stable StableOf(Turn turn, Rival rival)
    {
        List<Horse> horses = [.. Enumerable.Range(0, Rival.Horses).Select(number => rival.HorseNumber(number, turn.Rules))];
        foreach (RaceEntry entry in turn.Player.Notes.Online.Entries.Where(entry => entry.IsPaid))
            foreach (Seat seat in entry.Seats.Where(seat => seat.Rival == rival.Number))
                horses[seat.Horse].RaceHistory!.Add(entry.Details().HistoryOf(seat, horses[seat.Horse].CurrentAgeMonths));
        var races = horses.SelectMany(horse => horse.RaceHistory!).ToList();
        uint earlierStarts = 40 + (uint)(rival.Strength / 10);
        return new Stable
        {
            Colors = rival.Owner.Colors,
            Horses = horses,
            StableSlots = [.. horses.Select(horse => new StableSlot { OccupyingHorseId = horse.ID, State = LeasableSlotStates.Filled })],
            UnlockedTrainingSurfaces = [TrainingSurfaces.Dirt],
            Starts = earlierStarts + (uint)races.Count,
            Wins = earlierStarts / 7 + (uint)races.Count(race => race.FinishPosition == 1),
        };
    }

    [GeneratedRegex(@"\Apictures(/[A-Za-z0-9_-]{1,40}){1,4}\.png\z")]
    private static partial Regex OwnHostsPicture();
}
