/*
 * Tries on another silk in the team colours screen and checks that destroying the screen without
 * saving puts the former colours back.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public class TeamColorsTests : InterfaceRun
{
    [Fact]
    public void WhoLeavesWithoutSavingGetsHisOldSilksBack()
    {
        Receive(Model.DataHunkIDs.Stable, Documents.Read<Model.Stable>("Stable") with { Horses = [Documents.Read<Model.Horse>("Horse")] });
        var saved = User.Game.Colors.ToTeamColorsData();
        var screen = StableScreen.Open<TeamColorsScreen>(Screens.Screen_TeamColors);
        Pass(0.5);
        screen.OnSilkClicked(new SilkSelectorComponent { IsBaseSelector = true });
        World.FindAll<SilkSelectorComponent>()[^1].OnSelected();
        // The try-on must reach the player's colours at once; without this check the last
        // comparison would also pass if nothing had ever changed.
        Assert.NotEqual(saved, User.Game.Colors.ToTeamColorsData());

        screen.Node.Destroy();
        Pass(0.1);
        Assert.Equal(saved, User.Game.Colors.ToTeamColorsData());
    }
}
