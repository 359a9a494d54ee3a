using Klavern.Engine;

namespace Klavern.Tests;

public class HorseCardTests : InterfaceRun
{
    [Theory]
    [InlineData(-5, 13), InlineData(0, 13), InlineData(8, 21), InlineData(86, 99), InlineData(200, 99)]
    public void EachPageStandsForAnAge(int page, int age) => Assert.Equal(age, AgeSelectScreen.GetAgeFromIndex(page));

    [Theory]
    [InlineData(100, 65, 0, "PERFECTREADINESS"), InlineData(-50, 25, 0, "TERRIBLEREADINESS")]
    [InlineData(80, 65, 0, "GOODREADINESS"), InlineData(70, 60, 40, "POORREADINESS")]
    public void ReadinessComesFromFormEnergyAndWeight(int form, int energy, int offset, string key)
    {
        var racing = new RacingModule();
        racing.Initialize();
        (racing.Form, racing.Energy, racing.Weight) = (new(form, -50, 100), new(energy, 0, 100), new(1000 + offset, 0, 2000, 1000));
        Assert.Equal(key, RaceReadinessComponent.ScoreReadiness(racing));
    }

    [Theory]
    [InlineData(3599.4, "59:59"), InlineData(3600, "01:00:00"), InlineData(0.9, "00:00")]
    public void TimeToTheNextPoint(double seconds, string text) => Assert.Equal(text, ActionTab.Format(seconds));

    /// <summary>Growing up to the peak, shrinking towards retirement, and gone after it.</summary>
    [Theory]
    [InlineData(6, "Foal", 0.25f), InlineData(24, "Mature", 0.6f), InlineData(40, "Mature", 1f), InlineData(56, "RETIREAT", 0.5f), InlineData(73, null, 0f)]
    public void ABarForAHorsesLife(uint age, string? left, float fraction)
    {
        var meter = Layouts.Instantiate<AgeMeter>("Prefabs/Components/AgeMeter", Manager.LayerScreen);
        meter.SetAgeMeter(new AgingModule { CurrentAge = age, AdultAge = 24, PeakAge = 40, RetirementAge = 72 });
        Pass(1.5);
        string text = left == null ? "" : BkLoc.T(left, new BkLocHash("short-month", UIUtils.AgeToShortDate(72)));
        Assert.Equal(text, meter.InnerMeterLeft.Value);
        Assert.Equal(fraction, meter.AgeMeterFill.Rect.Width / meter.AgeMeterBacking.Width, 0.01f);
        Assert.Equal(left != null, meter.AgeMarker.Node.Active);
    }

    [Theory]
    [InlineData(1000, 0f), InlineData(1379, 0.37f), InlineData(1999, 1f)]
    public void ABarUnderAGradeForHowFarTheAbilityIsIntoIt(int value, float fill)
    {
        var speed = new GradedAttribute(value, 0, 5999);
        var badge = Layouts.Instantiate<GradeIcon>("Prefabs/Components/Races/ReportedGrade", Manager.LayerScreen);
        badge.SetGrade(speed.LetterGrade, attribute: speed);
        Assert.Equal(fill, badge.BackingFill!.FillAmount);
    }

    [Fact]
    public void TheRuleOfTheLowerSectionsGoesWithTheLastOfThem()
    {
        var card = Layouts.Instantiate<HorseCardFull>("Prefabs/Components/Selection/HorseCard", Manager.LayerScreen);
        card.ShowHorseAttributes(false);
        Assert.True(card.AttributesAndSpecialtiesHolder!.Active);
        card.ShowHorseSpecialties(false);
        Assert.False(card.AttributesAndSpecialtiesHolder.Active);
    }

    [Theory]
    [InlineData(RacingStatus.RACING, false, true), InlineData(RacingStatus.RETIRED, false, false), InlineData(RacingStatus.RACING, true, false)]
    public void OnlyAHorseThatCanBeTrainedIsPromisedALetter(RacingStatus status, bool isStud, bool isPromised)
    {
        var card = Layouts.Instantiate<HorseCardFull>("Prefabs/Components/HorseCardHome", Manager.LayerScreen);
        var horse = new Horse(Documents.Read<Model.Horse>("Horse"));
        horse.GetModule<RacingModule>().RaceStatus = status;
        card.SetData(horse, isStud);
        Assert.Equal(isPromised, card.AttribDisplay.HasNextLetter);
    }

    [Fact]
    public void AHorseFromBeforeGenerationsWereCountedIsOfTheFirst()
    {
        var card = Layouts.Instantiate<HorseCardFull>("Prefabs/Components/HorseCardHome", Manager.LayerScreen);
        card.Generation = card.Node.AddComponent<Text>();
        var horse = new Horse(Documents.Read<Model.Horse>("Horse")) { Generation = 0 };
        card.SetData(horse);
        Assert.Equal((1u, "Generation 1"), (horse.Generation, card.Generation.Value));
    }
}
