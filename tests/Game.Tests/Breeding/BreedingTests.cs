/*
 * Follows breeding from the choice of a partner to the birth of the foal. The remarks on a foal
 * are checked through static functions alone. The other tests begin a GameRun, mostly through
 * Start, which loads a named player and waits for the age screen, and several go on with
 * OpenPartners. They then press buttons or call the screen directly, and let time pass so that
 * popups, fades and replies have come before they are checked.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public class BreedingTests
{
    /// <summary>
    /// Each remark holds up to and including its limit: 0.2 is still great, and 0.21 is already
    /// perfect.
    /// </summary>
    [Theory]
    [InlineData(0.05f, "terrible"), InlineData(0.1f, "bad"), InlineData(0.15f, "okay"), InlineData(0.2f, "great"), InlineData(0.21f, "perfect")]
    public void ThePresenterHasARemarkForEveryPotential(float potential, string remark)
    {
        string key = FoalIsBornScreen.DescribeByPotential(potential);
        Assert.Equal(remark + "GenesBaby", key);
        // The line break before the key makes sure that it begins a line, so a longer key that
        // merely ends the same way does not count.
        Assert.Contains($"\n{key}=", File.ReadAllText(ContentFolder.File("texts/English/breeding.txt")));
    }

    /// <summary>
    /// An S is praised for its grade even at 0.01. An A is praised for its grade at 0.2, but at
    /// 0.21 the perfect genes go first. A B gets the remark for its potential.
    /// </summary>
    [Theory]
    [InlineData("S", 0.01f, "gradeSBaby"), InlineData("A", 0.2f, "gradeABaby"), InlineData("A", 0.21f, "perfectGenesBaby")]
    [InlineData("B", 0.15f, "okayGenesBaby")]
    public void AFoalOfTheBestGradesIsPraisedWhateverItsShare(string letter, float potential, string remark) =>
        Assert.Equal(remark, FoalIsBornScreen.Describe(Grade.FromLetter(letter), potential));

    [Fact]
    public void AStudIsARelativeUpToGreatGrandfatherAndCountsWhereHeIsClosest()
    {
        using var run = Start("rich");
        var stud = BreedingHorses.GetHorseByID("breeding_030")!;
        Horse[] line = [.. Enumerable.Range(1, 4).Select(id => User.Stable.HorsesByID[id.ToDigits()])];
        // Builds a chain in which each horse's second parent is the next in line, and the last has
        // none. The first parent is "99" throughout, to be replaced by the stud below.
        for (int i = 0; i < line.Length; i++) SetParents(line[i], "99", line.ElementAtOrDefault(i + 1)?.ID);
        // Goes from the far end to the near one and leaves the stud in each place. As a parent of
        // line[3] he is four generations away and does not count (null); then he is found at 3, 2
        // and 1, so the closest place decides.
        for (int i = line.Length - 1; i >= 0; i--)
        {
            line[i].GetModule<BloodlineModule>().Parent1 = stud.ID;
            Assert.Equal(i < 3 ? i + 1 : null, Inbreeding.ClosestGeneration(line[0], stud));
        }
        Assert.All(run.TakeProblems(), line => Assert.Contains("INBREEDING!", line));

        static void SetParents(Horse horse, string one, string? two) =>
            (horse.GetModule<BloodlineModule>().Parent1, horse.GetModule<BloodlineModule>().Parent2) = (one, two!);
    }

    [Fact]
    public void AFilterWithoutStudsLeavesNobodyToBreedWith()
    {
        using var run = Start("young breeder");
        var screen = OpenPartners(run);
        Assert.True(screen.BreedButton.Active);
        // Without a stud the button is hidden and the list takes over its height, so the sum of
        // both is the height expected after the filter.
        float listAndButton = screen.BreedingRightScrollRect.Rect.Height + screen.BreedButton.Rect!.Height;
        screen.inactiveToggle.IsOn = true;
        run.Pass(0.5);
        Assert.Equal(listAndButton, screen.BreedingRightScrollRect.Rect.Height);
        // With nobody to breed with, the call must end without a popup.
        screen.TryBreeding();
        Assert.Equal((false, true, false), (screen.BreedButton.Active, screen.NoMatchMessage.Active, PopupLoader.AnyPopupsShown));

        screen.OnNewHorseButtonPressed();
        run.Pass(0.5);
        Assert.Equal((1, false), (World.FindAll<PopupTutorial>().Count(), UIManager.Instance.InAppPurchaseScreenShown));
    }

    [Fact]
    public void AFilledCardTellsThatItShowsAgain()
    {
        using var run = Start("rich");
        var card = Layouts.Instantiate<BreedingRightSelector>("Prefabs/Components/CardPacks/WonCard", UIManager.Instance.LayerScreen);
        var shown = new List<BreedingRightSelector>();
        BreedingRightSelector.OnCardEnabled += shown.Add;
        // An empty card keeps quiet when it is switched on; after SetData the same step reports it
        // once.
        ShowAgain();
        Assert.Empty(shown);
        card.SetData(new Inventory.BreedingContract("breeding_030"), 2);
        ShowAgain();
        Assert.Equal([card], shown);

        void ShowAgain()
        {
            card.Node.SetActive(false);
            card.Node.SetActive(true);
        }
    }

    [Fact]
    public void TheOlderTutorialInsistsOnTheFirstFoal()
    {
        using var run = Start("first foal V2");
        // The pack has to be bought before the partner screen opens; Ask turns the two callbacks
        // into the result that is asserted.
        Assert.True(run.Ask((done, failed) => Game.VCPurchase("gacha_tutorial_single", _ => done(), failed)));
        var screen = OpenPartners(run);
        // The tutorial points at the breed button while the general input lock is off, since that
        // would block the button as well.
        Assert.Equal(("BreedNowButton", false), (UIManager.Instance.TutorialLock.Target?.Node.Name, UIManager.Instance.InputLockScreenAndOverlay.Active));
        Assert.True(TutorialManager.IsComplete(TutorialVersion.V2, TutorialSteps.V2.FinishBreeding));
        screen.TryBreeding();
        run.Pass(1);
        // The popup has no close button to press, so the player cannot get out of the first foal
        // that way.
        Assert.False(Assert.Single(World.FindAll<PopupGeneric>()).CloseButton!.Active);
    }

    /// <summary>He needs no lesson about the first pack, which the server would not pay for him.</summary>
    [Fact]
    public void WhoHasClaimedHisFirstRightIsNotTaughtToBuyOne()
    {
        using var run = Start("campaigner");
        Assert.True(OpenPartners(run).EarnedRight.Node.Active);
        Assert.False(TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.AddBreedingHorses));
        // The claim fills the inventory with a breeding right, and opening the screen again then
        // completes the step that was still open before.
        QuestsManager.ClaimRewards(["first_campaign"], _ => { });
        run.Until(() => User.Inventory.AcquiredBreedingRights.Count > 0);
        ChooseBreedingPartnerScreen.Open();
        run.Until(() => TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.AddBreedingHorses));
    }

    [Fact]
    public void ALostReplyLiftsTheBlackAndTheNextTryBringsTheOneFoal()
    {
        using var run = Start("rich");
        int foals = User.Stable.Foals.Count;
        var screen = OpenPartners(run);
        var black = World.FindAll<BkCameraFade>().Single().AboveUI;
        // The server's reply is lost, so the game cannot know whether the foal was born. The count
        // of foals + 1 after the second try shows that the two requests bring one foal between
        // them.
        run.Services.Change("answers.breed-horses.loseReply", "true");
        screen.TryBreeding();
        run.Pass(1);
        run.Press("OKAY");
        run.Until(() => GameRun.Offers("TRYAGAIN"));
        run.Pass(1);
        // After the failure neither the black cover nor the input lock may remain, or the player
        // could not go on.
        Assert.Equal((0f, false), (black.Alpha, UIManager.Instance.InputLockScreenAndOverlay.Active));

        run.Services.Change("answers.breed-horses.loseReply", "false");
        run.Press("TRYAGAIN");
        run.Until(() => World.FindAll<FoalIsBornPresentation>().Any());
        run.Pass(1);
        Assert.Equal((0f, foals + 1), (black.Alpha, User.Stable.Foals.Count));
        // The newest foal is the one with the highest id, compared as a number because as text "9"
        // would come after "10". A grade value of 2000 gives 2 letters, and so a confetti rate of
        // 60 and two bursts.
        var (scene, letters) = (World.FindAll<FoalIsBornPresentation>().Single(),
            User.Stable.Foals.MaxBy(foal => int.Parse(foal.ID, BkLoc.Culture))!.LetterGrade.Value / 1000);
        Assert.Equal((letters * 30f, letters, 0), (scene.ConfettiParticles.Rate, scene.BurstPlacerParticles.Bursts.Count, scene.ConfettiParticles.Count));
    }

    /// <summary>An event's task opens the screen whatever the horse did this month.</summary>
    [Theory]
    [InlineData(true, "ALREADYBRED"), InlineData(false, "CANNOTBREED")]
    public void AHorseThatCannotBreedIsToldApartBeforeTheServerIsAsked(bool hasBred, string title)
    {
        using var run = Start("rich");
        // The foal stands for a horse that cannot breed at all, the current horse for one that has
        // already bred. Selecting the id makes it the horse that the screen works with.
        var horse = hasBred ? User.CurrentHorse! : User.Stable.Foals[0];
        User.Game.SelectedHorseID = horse.ID;
        horse.BredToday = hasBred;
        OpenPartners(run).TryBreeding();
        run.Pass(0.5);
        Assert.Equal(GameRun.LabelOf(title), Assert.Single(World.FindAll<PopupGeneric>()).Title.Value, ignoreCase: true);
    }

    private static GameRun Start(string player)
    {
        var run = new GameRun("player=" + player);
        run.Play();
        // The tests go on from a settled screen: a popup or transition of the start could
        // otherwise mix with what they count.
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
        run.Pass(1);
        return run;
    }

    private static ChooseBreedingPartnerScreen OpenPartners(GameRun run)
    {
        ChooseBreedingPartnerScreen.Open();
        // The screen is looked up after its opening has had time to finish; Single fails if there
        // is none or more than one.
        run.Pass(1.5);
        return World.FindAll<ChooseBreedingPartnerScreen>().Single();
    }
}
