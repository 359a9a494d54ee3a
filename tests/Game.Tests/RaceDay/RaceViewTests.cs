/*
 * Tests what a race shows and says: podium, caller, announcer and jockey, the mailed report, and
 * the strip, clock and controls of the race screen. Text rules are mostly checked on races from
 * TrialRace.Run, which a seed can vary, with many seeds or draws because wording differs from call
 * to call. Tests of the picture load a race on the track that TrackRun provides, open InRaceScreen
 * and move time on with Pass and RunTo. Several read static state, such as the furlong details and
 * the clock's time scale.
 */
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern.Tests;

public class RaceViewTests : TrackRun
{
    /// <summary>
    /// Distance and direction are what the tests vary; a dry dirt track by day is common to them.
    /// </summary>
    private static RaceConditions Conditions(int furlongs, TrackDirections direction = TrackDirections.TURN_LEFT) => new()
    {
        Distance = furlongs, Direction = direction, Surface = TrackSurfaces.DIRT, Weather = WeatherConditions.CLEAR, Time = TimeOfDay.DAY,
    };

    /// <summary>
    /// Runners and player count from 0, and -1 means that no player took part. A player in row 6
    /// takes the fourth place of the podium, giving 0126, and row 3 moves to the field. Without a
    /// player the podium ends at three.
    /// </summary>
    [Theory]
    [InlineData(8, 1, "0123", "4567")]
    [InlineData(8, 3, "0123", "4567")]
    [InlineData(8, 6, "0126", "34567")]
    [InlineData(8, -1, "012", "34567")]
    [InlineData(3, 0, "012", "")]
    public void ThePodiumHoldsTheFirstThreeAndThePlayerOrTheFourth(int runners, int player, string podium, string field)
    {
        var rows = RaceResultsScreen.Arrange(runners, player);
        Assert.Equal((podium, field), (string.Concat(rows.Podium), string.Concat(rows.Field)));
    }

    /// <summary>The jockey speaks of the skill that the race has shown, and of the strongest effect only when it has shown none.</summary>
    [Theory]
    [InlineData("outOfForm2", null, "Fitness")]
    [InlineData("outOfForm2", SkillLevel.SKILL_BAD, "Match3")]
    [InlineData("outOfForm2", SkillLevel.SKILL_GREAT, "Fitness")]
    [InlineData("dislikedTerrain1|RAINY", null, "Match3")]
    [InlineData("dislikedTerrain1|RAINY", SkillLevel.SKILL_GREAT, "Match1")]
    public void TheAnnouncerBlamesADefeatOnNothingElseThanTheJockey(string strongestEffect, SkillLevel? shown, string cause)
    {
        // A bad skill draws the blame from the horse's form, Fitness, to Match3, while a great one
        // leaves it there. For disliked rain a great skill changes the remark from Match3 to
        // Match1.
        var skill = shown is { } level ? new HorseSkill(SkillName.Mudder, level) : null;
        Assert.All(RaceResultsScreen.ConsolationsFor(strongestEffect, skill),
            text => Assert.StartsWith("lostBy" + cause, text, StringComparison.OrdinalIgnoreCase));
    }

    [Fact]
    public void TheFavouriteIsTheFirstOfTheBestIfAnybodyHasAChance()
    {
        Horse a = new("1", "A"), b = new("2", "B"), c = new("3", "C");
        // B and C share the best chance of 0.12, and the earlier entry wins the tie. Chances of
        // zero or less, as below, make no favourite.
        Assert.Same(b, PreRaceOddsScreen.FavoriteOf(new() { [a] = 0.1f, [b] = 0.12f, [c] = 0.12f }));
        Assert.Null(PreRaceOddsScreen.FavoriteOf(new() { [a] = 0, [b] = -0.1f }));
    }

    [Fact]
    public void TheCallerNamesTheFavouriteAndTheOddsOfThePlayersHorse()
    {
        Horse own = new("1", "Mine"), rival = new("2", "Rival");
        foreach (var favorite in (Horse[])[own, rival])
        {
            // The own horse's chance of 0.12 must be told as 7-1, in keeping with 1 / 0.12 - 1,
            // about 7.3. This holds also when the rival is the favourite.
            string remark = PreRaceOddsScreen.RemarkOn(favorite, own, new() { [own] = 0.12f, [rival] = 0.2f });
            Assert.Contains(favorite.Name, remark);
            Assert.Contains("7-1", remark);
        }
    }

    [Fact]
    public void TheCallerSpeaksOneLineATimeAndEndsWithTheWinner()
    {
        var race = TrialRace.Run(Conditions(14));
        var commentary = new Commentary(race);
        // The details are static and shared between races, so they are read here, while this race
        // is the latest.
        var firstPost = RaceCommentator.AllFurlongDetails[1].LeaderHorse;

        // Six seconds ahead of the post no line is due. At the post the leader is named with his
        // post position, and asking again at the same time gives null, since a line is handed out
        // once.
        Assert.Null(commentary.TakeLineDueAt(firstPost.TotalTime - 6));
        Assert.Contains($"{firstPost.TheHorse.Name} ({firstPost.PostPosition})", commentary.TakeLineDueAt(firstPost.TotalTime)!.Text);
        Assert.Null(commentary.TakeLineDueAt(firstPost.TotalTime));

        List<string> rest = [];
        while (commentary.TakeLineDueAt(race.WinningTime + 1) is { } line) rest.Add(line);
        // Two lines for each of 14 furlongs make 28, and one was taken above, so 27 remain.
        Assert.Equal(2 * 14 - 1, rest.Count);
        Assert.Contains("last furlong", rest[^2]);
        Assert.StartsWith(race.WinningHorse!.Name + " wins it", rest[^1]);
        // A brace left in a line would be a placeholder that was not filled.
        Assert.DoesNotContain(rest, line => line.Contains('{'));
    }

    [Fact]
    public void InAHurriedRaceTheCallerLeavesTimeToReadAndStillNamesTheWinnerAndThePlayersHorse()
    {
        // The seed also sets the distance, which runs from 5 furlongs (seed 8) to 12 (seed 7).
        for (int seed = 1; seed <= 20; seed++)
        {
            var race = TrialRace.Run(Conditions(5 + seed % 8), seed);
            var commentary = new Commentary(race);
            List<(double Time, string Line)> said = [];
            // Asks every tenth of a second, as a running screen would, and notes when a line came.
            for (double time = 0; time < race.WinningTime + 1; time += 0.1)
                if (commentary.TakeLineDueAt(time, isHurried: true) is { } line) said.Add((time, line));
            // Neighbouring lines are paired by shifting the list by one. Less than 9 seconds would
            // leave no time to read, and more than 20 would be a long silence.
            Assert.All(said.Zip(said.Skip(1)), pair => Assert.InRange(pair.Second.Time - pair.First.Time, 9, 20));
            Assert.Contains(said, line => line.Line.Contains(race.UserHorse!.Name));
            Assert.StartsWith(race.WinningHorse!.Name + " wins it", said[^1].Line);
        }
    }

    [Fact]
    public void TheCallerNamesThePlayersHorseWhereItGainsAndWhereItLeads()
    {
        for (int seed = 1; seed <= 20; seed++)
        {
            var race = TrialRace.Run(Conditions(5 + seed % 8), seed);
            var commentary = new Commentary(race);
            var posts = RaceCommentator.AllFurlongDetails.Values.ToList();
            // Places count from 1, one for each post, in the order of the posts.
            int[] places = [.. posts.Select(post => post.SortedHorsesAtFurlong.FindIndex(runner => runner.TheHorse == race.UserHorse) + 1)];
            foreach (var (i, post) in posts.Index())
            {
                // Lines come in pairs, first the one on the way to a post and then the one at it.
                // The time 1000 lies beyond the end of the race, so the next line is due at once.
                string onTheWay = commentary.TakeLineDueAt(1000)!, atPost = commentary.TakeLineDueAt(1000)!;
                bool isWorthAWord = i < posts.Count - 1 || places[i] <= PurseShares.PaidPlaces; // at the end others are the news
                // Leading calls for the name at any post. A gain counts from two places up: from
                // fifth to third does, as 3 < 4, but from fifth to fourth does not.
                if (places[i] == 1 || i > 0 && places[i] < places[i - 1] - 1 && isWorthAWord) Assert.Contains(race.UserHorse!.Name, onTheWay + atPost);
                // A blanket finish may be claimed only if the first three are within a fifth of a
                // second.
                if ((onTheWay + atPost).Contains("blanket")) Assert.True(post.ThirdPlaceHorse.TotalTime - post.LeaderHorse.TotalTime <= 0.2f);
            }
        }
    }

    [Fact]
    public void OutOfTheGateNobodyIsClearYet()
    {
        var race = TrialRace.Run(Conditions(8));
        // The runners pass the first post a whole second apart, at 12, 13, 14 and so on. Even such
        // gaps must not be called a clear lead so early. Sixty calls are made because the wording
        // varies.
        FurlongDetails post = new([.. race.ResultsByHorse.Keys.Select((horse, i) => new FurlongDetails.HorseAndTime(horse, i + 1, 12 + i, 12 + i))]);
        Assert.All(Enumerable.Range(0, 60), _ => Assert.DoesNotMatch(
            "so far clear|daylight|gone off alone|horsebox|one race|strung out|long neck|old rope", new RaceCaller(race).Call(1, post).OnTheWay.Text));
    }

    /// <summary>One horse leads at the first post, another six seconds before the second, or only at the second.</summary>
    [Theory]
    [InlineData(25.5f, false), InlineData(24.2f, true)]
    public void OnlyWhoStillLeadsIsChallenged(float leadersTimeAtTheSecondPost, bool stillLeads)
    {
        var race = TrialRace.Run(Conditions(8));
        Horse[] horses = [new("1", "Quince"), new("2", "Late"), new("3", "Second"), new("4", "Last")];
        FurlongDetails first = Post([11.5f, 12, 12.1f, 12.2f], [11.5f, 12, 12.1f, 12.2f]);
        // Six seconds before Late reaches the post it is 18.0, and Late has run 6 of his 12
        // seconds, half the furlong. At an even pace Quince, who started it at 11.5, has run 6.5
        // of 14 seconds (46 %) when he ends at 25.5, but 6.5 of 12.7 (51 %) when he ends at 24.2.
        // So he still leads in the second case alone, though Late is first at the post in both.
        FurlongDetails second = Post([leadersTimeAtTheSecondPost, 24, 24.1f, 27], [leadersTimeAtTheSecondPost - 11.5f, 12, 12, 14.8f]);
        // Wording varies, so the rule is tried on forty callers, each new because a caller hears
        // the posts in order.
        for (int i = 0; i < 40; i++)
        {
            var caller = new RaceCaller(race);
            caller.Call(1, first);
            Assert.Equal(stillLeads, caller.Call(2, second).OnTheWay.Text.Contains("Quince"));
        }

        // Sorted by total time, as the leader is expected first. The post position stays that of
        // the horse's place in the list above.
        FurlongDetails Post(float[] totals, float[] furlongs) => new(
            [.. horses.Select((horse, i) => new FurlongDetails.HorseAndTime(horse, i + 1, totals[i], furlongs[i])).OrderBy(runner => runner.TotalTime)]);
    }

    [Fact]
    public void WhatWasHeardLatelyRests()
    {
        string[] heard = [.. Enumerable.Range(0, 60).Select(_ => Wordings.Fresh("commentaryRail").ToString())];
        // Sixty draws must bring out all twelve wordings of the key.
        Assert.Equal(12, heard.Distinct().Count());
        // Any nine draws in a row must differ, so a wording can return on the tenth at the
        // earliest. The last window covers draws 49 to 57, still within the sixty.
        Assert.All(Enumerable.Range(0, 50), start => Assert.Equal(9, heard.Skip(start).Take(9).Distinct().Count()));
    }

    [Fact]
    public void NellSaysWellDoneOnceAndMeansTheFirstWin()
    {
        // Tries seeds until the player's horse wins. The search is lazy and stops at the first
        // such race; if none of the 500 were won, First would throw.
        var race = Enumerable.Range(1, 500).Select(seed => TrialRace.Run(Conditions(6), seed)).First(race => race.UserResult!.WonRace);
        for (int win = 1; win <= 9; win++)
        {
            race.IsFirstWin = win == 1;
            // The same won race is remarked on nine times, and the line belongs to the first
            // alone. The eight others guard against its turning up by chance.
            Assert.Equal(race.IsFirstWin, PostRaceHorseInfoScreen.RemarkOn(race).Text.Contains("once, so listen"));
        }
    }

    /// <summary>
    /// The place picks the ending of the key: first gives Won, third Showed, fourth Lost. What
    /// follows the bar in the effect becomes the terrain in words, so TURN_LEFT is told as
    /// Left-handed.
    /// </summary>
    [Theory]
    [InlineData(1, "tired", "tiredWon", "")]
    [InlineData(3, "tired", "tiredShowed", "")]
    [InlineData(4, "lovedTerrain|TURN_LEFT", "lovedTerrainLost", "Left-handed")]
    public void TheJockeySpeaksOfPlaceAndCause(uint place, string effect, string key, string terrain) =>
        Assert.Equal(BkLoc.T(key, new BkLocHash("terrain", terrain)), RaceFinishBriefScreen.RemarkOn(place, effect));

    /// <summary>The text checker sees only keys that stand whole in the code.</summary>
    [Fact]
    public void EveryComposedKeyHasItsText()
    {
        // Keys put together at run time are rebuilt here the same way: 8 effects with 3 outcomes
        // give 24, and each skill is joined with each level. A new enum value without a text
        // therefore fails this test. NEWCOMER is left out of the promotions.
        string[] effects = ["noProblems", "tired", "outOfForm", "overweight", "underweight", "wrongDistance", "dislikedTerrain", "lovedTerrain"];
        string[] keys =
        [
            .. from effect in effects from outcome in new[] { "Won", "Showed", "Lost" } select effect + outcome,
            .. from skill in Enum.GetNames<SkillName>() from level in Enum.GetNames<SkillLevel>() select "learned" + skill + level,
            .. Enum.GetNames<HorseTiers>().Where(tier => tier != nameof(HorseTiers.NEWCOMER)).Select(tier => "promotion" + tier),
            .. Enumerable.Range(1, 12).Select(place => $"finishResult{place}"),
            .. Enum.GetNames<Locations>(), .. Enum.GetNames<WeatherConditions>(), .. Enum.GetNames<TimeOfDay>(),
        ];
        Assert.DoesNotContain(keys, key => !BkLoc.Contains(key));
    }

    [Fact]
    public void TheMailHasTheConditionsAndEveryFurlongsOwnTime()
    {
        var race = TrialRace.Run(Conditions(8));
        var (winner, result) = race.Results[0];

        string[] lines = RaceReportMail.Body(race).Split('\n');

        Assert.Equal([race.Race.Name + " | Louisville Downs", "8 furlongs", "Left-handed", "Clear", "Dirt", "", ""], lines[..7]);
        // A row ends with a comma, which Split turns into the empty last field. The times are
        // those of the single furlongs, not running totals.
        Assert.Equal([winner.Horse.Name, .. result.FurlongTimes.Select(time => UIUtils.GetRaceTimeString((float)time)), ""], lines[7].Split(','));
        Assert.Equal(7 + race.Results.Count + 1, lines.Length);
    }

    [Theory]
    [InlineData(TrackDirections.TURN_LEFT, 1)]
    [InlineData(TrackDirections.TURN_RIGHT, -1)]
    public void TheStripPutsTheLeaderNearestThePostAndTheClockKeepsEverySplit(TrackDirections direction, int towardsPost)
    {
        Watch(Conditions(5, direction));
        var (strip, clock) = (World.Find<TrackHudComponent>()!, World.Find<SplitTimeComponent>()!);
        var markers = World.FindAll<RaceHudHorseComponent>().ToList();
        // Taken before the race moves, so that the strip's own shift can be measured below.
        float start = strip.GroupHolder.Node.Position.X;

        RunTo(30);
        // With the race standing still, the markers get time to glide to their places before the
        // order is compared.
        Track.Simulator!.SetPlaybackSpeed(0);
        Pass(4);
        // SortedHorses runs from the last horse to the leader. The leader is therefore rightmost
        // on a left-handed track, and the factor -1 turns the comparison round for a right-handed
        // one.
        Assert.Equal(Track.Coordinator!.SortedHorses, markers.OrderBy(marker => marker.Node.Position.X * towardsPost).Select(marker => marker.MyHorse));
        Assert.Equal(towardsPost, Math.Sign(strip.GroupHolder.Node.Position.X - start));

        // A time well after the finish: 5 furlongs have splits at two and four furlongs, a quarter
        // and half a mile, and then the finish, and none may be dropped.
        clock.RenderPlayback(100);
        Assert.Equal(["1/4", "1/2", "Finish"], clock.Node.GetComponentsInChildren<Text>().Skip(1).Select(row => row.Value.Split(':')[0]));
    }

    /// <summary>Also in fast playback: the picture, the caller and the strip must not tell of different races.</summary>
    [Fact]
    public void TheStripFollowsEveryChangeOfPlacesAndHidesNobody()
    {
        var race = Load(Conditions(8));
        InRaceScreen.Open(race);
        Pass(0.5);
        World.Find<InRaceScreen>()!.OnFastForwardButtonPressed();
        var markers = World.FindAll<RaceHudHorseComponent>().ToList();
        const double frame = 0.02;
        double wrongFor = 0, longestWrong = 0;
        int changes = 0;
        List<Horse> last = [];
        // The first ten seconds go by unjudged, and the checks begin with the next call.
        RunTo(10, frame: frame);
        RunTo(race.Results[^1].Result.FinishTime + 3, () =>
        {
            var field = Track.Coordinator!.SortedHorses;
            // The order is copied, so that a list changed in place would still be seen to differ.
            if (!field.SequenceEqual(last)) (last, changes) = ([.. field], changes + 1);
            bool isRight = field.SequenceEqual(markers.OrderBy(marker => marker.Node.Position.X).Select(marker => marker.MyHorse));
            // Adds up how long the strip has been wrong without a break and starts again at 0 once
            // it is right. At 0.02 a frame, 50 wrong frames in a row make the one second allowed
            // below.
            longestWrong = Math.Max(longestWrong, wrongFor = isRight ? 0 : wrongFor + frame);
            foreach (var (i, one) in markers.Index())
                foreach (var other in markers.Skip(i + 1)) Assert.False(Overlap(one, other), $"{one.MyHorse.Name} and {other.MyHorse.Name} at {Time}");
        }, frame);
        // Without changes of place the test would prove nothing. The lower bound on the next line
        // likewise asks that the strip lagged at least once.
        Assert.True(changes > 5);
        Assert.InRange(longestWrong, 0.01, 1);
        Assert.Equal(race.Results.Select(entry => entry.Entrant.Horse), Track.Coordinator!.SortedHorses.AsEnumerable().Reverse());

        static bool Overlap(RaceHudHorseComponent one, RaceHudHorseComponent other)
        {
            // Half the width of both markers together, at their own scales: 40 wide at scales 1
            // and 0.5 gives 30. They overlap when their centres are nearer than that less one
            // unit, on both axes at once, so touching edges are allowed.
            var (gap, size) = (one.Node.Position - other.Node.Position, one.Silks.Node.Rect!.Size * (one.Node.LocalScale.X + other.Node.LocalScale.X) / 2);
            return Math.Abs(gap.X) < size.X - 1 && Math.Abs(gap.Y) < size.Y - 1;
        }
    }

    [Fact]
    public void APauseEndsWithASkipAndWithTheScreen()
    {
        var screen = Watch(Conditions(6));
        List<bool> pauses = [];
        // Records the announcements of pausing, whose exact sequence is checked at the end.
        InRaceScreen.OnRacePause += pauses.Add;

        screen.OnFastForwardButtonPressed();
        screen.OnPauseButtonPressed();
        // A second press while paused does not resume and is not announced again, as the time
        // scale of 0 and the single true in the list show.
        screen.OnPauseButtonPressed();
        Assert.Equal(0, Clock.TimeScale);
        screen.OnSkipButtonPressed();
        Assert.False(screen.PlayButton.GetComponent<Button>()!.IsUsable);
        Pass(1);
        // The skip ends the pause and also takes back the fast playback chosen before.
        Assert.Equal((1, 1), (Clock.TimeScale, Track.Simulator!.PlaybackSpeed));

        screen.OnPauseButtonPressed();
        // The screen goes while the game is paused. It has to set the clock going again, as the
        // time scale is shared by whatever comes next.
        screen.Node.Destroy();
        Pass(0.1);
        Assert.Equal(1, Clock.TimeScale);
        Assert.Equal([true, false, true, false], pauses);
    }

    [Fact]
    public void AnOwnersPictureIsHisSilksUnlessTheNameIsUnknown()
    {
        var picture = Layouts.Instantiate<ProfilePicComponent>("Prefabs/Components/Badges/ProfilePic", Manager.LayerScreen);
        int failures = 0;

        picture.Initialize("Shirt_B_04", onFailure: () => failures++);
        // The second name finds no picture under the silks' folder. The failure is reported once,
        // and the shirt set before stays in place.
        picture.Initialize("../../icons/cash", onFailure: () => failures++);

        Assert.Equal(("Shirt_B_04", 1), (picture.ProfilePicImage.Sprite!.Name, failures));
        Assert.Contains(TakeLog(), line => line.Contains("No profile pic found at UI/Silks/../../icons/cash"));
    }

    /// <summary>
    /// Loads and opens a race and lets half a second pass, so that the screen can be found when the
    /// test goes on.
    /// </summary>
    private static InRaceScreen Watch(RaceConditions conditions)
    {
        InRaceScreen.Open(Load(conditions));
        Pass(0.5);
        return World.Find<InRaceScreen>()!;
    }
}
