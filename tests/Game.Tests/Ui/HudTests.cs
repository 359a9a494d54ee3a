using Klavern.Engine;
using Klavern.Model;

namespace Klavern.Tests;

public class HudTests : InterfaceRun
{
    private readonly HUD _hud;

    public HudTests()
    {
        SetNow("2026-03-01T12:00:00Z");
        Receive(250, 9_000, 10);
        Layouts.Instantiate("Prefabs/UIScreens/HUD", Manager.LayerOverlay);
        _hud = World.Find<HUD>()!;
        Pass(2);
    }

    [Fact]
    public void BalancesCountUpAndLongOnesStandAtOnce()
    {
        Assert.Equal(("250", "9,000", "10"), (_hud.CashLabel.Value, _hud.PremiumLabel.Value, _hud.ActionsLabel.Value));
        Receive(9_999_999, 10_500, 10);
        Assert.Equal(("250", "10.5K"), (_hud.CashLabel.Value, _hud.PremiumLabel.Value));
        Pass(1.2);
        Assert.Equal("9,999,999", _hud.CashLabel.Value);
        Receive(0, 10_500, 10);
        Pass(0.3);
        Receive(12_345_678, 10_500, 10);
        Pass(1.2);
        Assert.Equal("12.35M", _hud.CashLabel.Value);
    }

    [Fact]
    public void TheRingFillsUntilAPointComesBack()
    {
        double between = ActionHelper.SecondsBetweenDrips;
        SetNow(BkDateTime.Parse("2026-03-01T12:00:00Z").AddSeconds(between / 4).ToString());
        Pass(0.1);
        Assert.Equal(0.25, _hud.EnergyFill.FillAmount, 0.01);
        SetNow(BkDateTime.Parse("2026-03-01T12:00:00Z").AddSeconds(between * 1.5).ToString());
        Pass(0.1);
        Assert.Equal(("11", 1f), (_hud.ActionsLabel.Value, _hud.EnergyFill.FillAmount));
        Pass(1);
        Assert.Equal(0.5, _hud.EnergyFill.FillAmount, 0.01);
    }

    [Fact]
    public void MorePointsThanTheCapPulseUntilTheyAreSpent()
    {
        Receive(0, 0, User.Wallet.ActionsCap + 5);
        Pass(0.5);
        Assert.NotEqual(1, _hud.Energy.LocalScale.X);
        Receive(0, 0, User.Wallet.ActionsCap);
        Pass(0.5);
        Assert.Equal(1, _hud.Energy.LocalScale.X);
    }

    [Theory]
    [InlineData(Screens.SCREEN_NONE, false), InlineData(Screens.Screen_TeamColors, true)]
    public void TheBackButtonShowsWhereAWayLeadsBack(Screens previous, bool isShown)
    {
        Manager.LoadScreen(Screens.Screen_RaceHorses, previous);
        Pass(0.5);
        Assert.Equal(isShown, _hud.BackButton.Active);
    }

    /// <summary>It would cover whatever comes.</summary>
    [Fact]
    public void TheHintAboutActionPointsGoesWithTheView()
    {
        _hud.OnActionsButtonTapped();
        Pass(0.3);
        Assert.True(_hud.ActionsPoppit.Active);
        PopupLoader.LoadPopup(Popups.PopupGeneric);
        Pass(0.5);
        Assert.False(_hud.ActionsPoppit.Active);
    }

    [Fact]
    public void ItCanBeHiddenFromTheFirstMomentAndStartsWhenItShows()
    {
        Manager.LoadHUD();
        Manager.SetHudVisibility(false);
        Pass(0.5);
        Assert.Null(World.Find<HUD>());
        Manager.SetHudVisibility(true);
        Pass(1.5);
        var hud = World.Find<HUD>()!;
        Assert.Equal(("250", false), (hud.CashLabel.Value, hud.BackButton.Active));
    }

    [Fact]
    public void ANewHudGoesOnFromTheBalancesThatStood()
    {
        Manager.LoadHUD();
        Pass(0.1);
        var hud = World.Find<HUD>()!;
        Assert.Equal(("250", "9,000", "10"), (hud.CashLabel.Value, hud.PremiumLabel.Value, hud.ActionsLabel.Value));
    }

    [Fact]
    public void TheBackKeyWaitsForLockedButtons()
    {
        Manager.LoadScreen(Screens.Screen_AgeSelect, Screens.Screen_TeamColors);
        Pass(0.5);
        Manager.LockHudButtons(true);
        PressBack();
        Assert.Equal(Screens.Screen_AgeSelect, Manager.CurrentScreen);
        Manager.LockHudButtons(false);
        PressBack();
        Assert.Equal(Screens.Screen_TeamColors, Manager.CurrentScreen);
    }

    private void Receive(uint cash, uint horseshoes, uint actions) => Receive(DataHunkIDs.GameState, Documents.Read<GameState>("GameState") with
    {
        CashBalance = cash,
        HorseshoesBalance = horseshoes,
        ActionsBalance = actions,
        LastDripTime = BkDateTime.Now,
    });
}
