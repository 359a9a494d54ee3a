/*
 * Tests the team colours screen on its own, with a stable received by hand in place of a server's
 * answer. Open supplies one horse and lets half a second pass before a test touches the screen.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public class TeamColorsTests : InterfaceRun
{
    [Fact]
    public void WhoLeavesWithoutSavingGetsHisOldSilksBack()
    {
        var screen = Open();
        var saved = User.Game.Colors.ToTeamColorsData();
        // Clicking a base selector brings up the silks to choose from; the last one found is then
        // taken as a silk that differs from the saved one.
        screen.OnSilkClicked(new SilkSelectorComponent { IsBaseSelector = true });
        World.FindAll<SilkSelectorComponent>()[^1].OnSelected();
        Assert.NotEqual(saved, User.Game.Colors.ToTeamColorsData());

        screen.Node.Destroy();
        // The old silks are back only once the destroyed screen has been processed, which takes a
        // moment of running time.
        Pass(0.1);
        Assert.Equal(saved, User.Game.Colors.ToTeamColorsData());
    }

    [Fact]
    public void ANameIsCheckedOnceHoweverOftenTheButtonIsPressed()
    {
        var screen = Open();
        screen.OnContinuePressed();
        screen.OnContinuePressed();
        Assert.Single(World.FindAll<ProfanityCheckerPopup>());
        TakeLog(); // no service answers here
    }

    private TeamColorsScreen Open()
    {
        Receive(Model.DataHunkIDs.Stable, Documents.Read<Model.Stable>("Stable") with { Horses = [Documents.Read<Model.Horse>("Horse")] });
        var screen = StableScreen.Open<TeamColorsScreen>(Screens.Screen_TeamColors);
        Pass(0.5);
        return screen;
    }
}
