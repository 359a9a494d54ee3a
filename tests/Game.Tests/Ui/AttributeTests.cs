using Klavern.Engine;

namespace Klavern.Tests;

public class AttributeTests : InterfaceRun
{
    private readonly AttributeBar _bar;
    private readonly AttributeWithIconDisplay _ring, _needle;

    public AttributeTests() => (_bar, _ring, _needle) =
        (Stand<AttributeBar>("AttributeChangeBar"), Stand<AttributeWithIconDisplay>("ConditionRing"), Stand<AttributeWithIconDisplay>("WeightNeedle"));

    /// <summary>The bar shows the way through a letter: its lower end is short, its upper end full, and until then a gap stays open.</summary>
    [Theory]
    [InlineData(4000, 0), InlineData(4999, 1), InlineData(3500, 0.5)]
    public void ABarShowsHowFarTheLetterIsFilled(int value, float share)
    {
        _bar.SetOneAttribute(HorseAttributes.SPEED, Graded(value));
        Pass(0.7);
        float longest = _bar.MAX_BAR_WIDTH - (share < 1 ? 7 : 0);
        Assert.Equal(_bar.MIN_BAR_WIDTH + share * (longest - _bar.MIN_BAR_WIDTH), _bar.FillFront.Width, 0.5f);
        Assert.False(_bar.FillBehind.Node.Active);
    }

    /// <summary>There it is full, and at the lower end of a letter still no dot.</summary>
    [Theory]
    [InlineData(3000, 30), InlineData(3500, 129), InlineData(3999, 246)]
    public void ABarEndsWhereTheAttributeCanGrowNoFurther(int maximum, float length)
    {
        _bar.SetOneAttribute(HorseAttributes.SPEED, new(maximum, 1000, maximum));
        Pass(0.7);
        Assert.Equal(length, _bar.Track!.Width, 0.5f);
        Assert.Equal(length, _bar.FillFront.Width, 0.5f);
    }

    [Fact]
    public void ABarPromisesOnlyALetterWithinReach()
    {
        _bar.SetOneAttribute(HorseAttributes.SPEED, new(3500, 1000, 3990));
        Assert.Equal("", _bar.NextLetter!.Value);
        _bar.SetOneAttribute(HorseAttributes.SPEED, new(3500, 1000, 4000));
        Assert.Equal("A", _bar.NextLetter.Value);
    }

    [Fact]
    public void ABarThatIsNotFullHasAGapAtItsEndAndShowsItsGain()
    {
        _bar.SetTwoAttributes(HorseAttributes.SPEED, Graded(1900), Graded(1998), 0);
        Pass(0.7);
        Assert.InRange(_bar.FillBehind.Width, _bar.FillFront.Width + 10, _bar.MAX_BAR_WIDTH - 5);
    }

    [Theory]
    [InlineData(1000, 1), InlineData(1001, 2), InlineData(2500, 3), InlineData(3500, 3), InlineData(-300, 0), InlineData(0, 0)]
    public void LargerGainsHaveMoreArrows(int gain, int arrows)
    {
        _bar.SetTwoAttributes(HorseAttributes.SPEED, Graded(1400), Graded(1400 + gain), 0);
        var arrow = _bar.BarArrow;
        Assert.Equal(arrows, new[] { arrow.ArrowOne, arrow.ArrowTwo, arrow.ArrowThree }.Count(image => image.Node.Active));
        Assert.Equal(gain switch { 0 => "", < 0 => "−300", _ => $"+{gain}" }, _bar.ChangeText!.Value);
    }

    [Fact]
    public void AGainBeyondTheLetterFillsTheBarAndSaysSoWithTheNewGrade()
    {
        _bar.SetTwoAttributes(HorseAttributes.SPEED, Graded(2900), Graded(3100), 0);
        Pass(0.7);
        Assert.Equal(_bar.MAX_BAR_WIDTH, _bar.FillBehind.Width);
        Assert.True(_bar.FillFront.Width < _bar.MAX_BAR_WIDTH);
        Assert.Equal("B-", _bar.GradeIcon!.Node.GetComponent<Image>()!.Sprite!.Name);
    }

    /// <summary>A full bar leads to the letter at its end; above the best letter, and above the attribute's own limit, there is none.</summary>
    [Theory]
    [InlineData(1900, 5999, "C"), InlineData(4900, 5999, "S"), InlineData(5100, 5999, ""), InlineData(1900, 1900, "")]
    public void ABarNamesTheLetterAtItsEnd(int value, int maximum, string next)
    {
        _bar.SetOneAttribute(HorseAttributes.SPEED, new(value, 1000, maximum));
        Assert.Equal(next, _bar.NextLetter!.Value);
    }

    /// <summary>Also a plus counts, which the bar has room for.</summary>
    [Theory]
    [InlineData(2600, 2700, true), InlineData(2600, 2650, false), InlineData(2900, 3100, true), InlineData(2700, 2600, false)]
    public void ANewGradeIsReportedOnce(int before, int after, bool isNew)
    {
        int reports = 0;
        void Count(bool value) => reports += value ? 1 : 0;
        AttributeBar.OnBarAnimComplete += Count;
        _bar.ShowGradeRollover = true;
        _bar.SetTwoAttributes(HorseAttributes.SPEED, Graded(before), Graded(after), 0);
        Pass(2);
        AttributeBar.OnBarAnimComplete -= Count;
        Assert.Equal(isNew ? 1 : 0, reports);
    }

    [Fact]
    public void ABarThatOutgrowsItsGradeIsDrawnAnewOnce()
    {
        var outgrown = new List<bool>();
        void Note(bool value) => outgrown.Add(value);
        AttributeBar.OnBarAnimComplete += Note;
        var attribute = Graded(2950);
        _bar.ShowGradeRollover = true;
        _bar.SetOneAttribute(HorseAttributes.SPEED, attribute);
        attribute.ClampedAddition(100);
        Pass(1.5);
        AttributeBar.OnBarAnimComplete -= Note;
        Assert.Equal([true, false], outgrown);
    }

    [Fact]
    public void ARingShowsTheWayThroughTheGradeAndWhatIsStillPossible()
    {
        var ring = Stand<AttributeBar>("AttributeRing");
        ring.SetOneAttribute(HorseAttributes.HEART, new(3500, 1000, 3600));
        Pass(1);
        Assert.Equal((0.5f, 0.8f), (ring.RingFillFront!.FillAmount, ring.RingFillBackground!.FillAmount));
        ring.SetTwoAttributes(HorseAttributes.HEART, new(3500, 1000, 3600), new(3600, 1000, 3600), 0);
        Pass(1);
        Assert.Equal("+30", ring.ChangeText!.Value);
        ring.SetOneAttribute(HorseAttributes.HEART, new(3600, 1000, 3600));
        Assert.Equal("Max", ring.ChangeText.Value);
    }

    [Fact]
    public void WhatWasFilledWhileHiddenStandsWhenItShows()
    {
        var hidden = new Node("Hidden", Manager.LayerScreen, isInterface: true);
        hidden.SetActive(false);
        var (bar, ring, energy, range) = (Stand<AttributeBar>("AttributeBar", hidden), Stand<AttributeBar>("AttributeRing", hidden),
            Stand<AttributeWithIconDisplay>("ConditionRing", hidden), Stand<RangeBar>("RangeBar", hidden));
        bar.SetOneAttribute(HorseAttributes.SPEED, Graded(4999));
        ring.SetOneAttribute(HorseAttributes.SPEED, Graded(4999));
        energy.SetOneAttribute(HorseAttributes.ENERGY, new(5, 0, 100), animate: false);
        range.SetData(new("Distance"), "", new Range(5, 8), new Range(2, 12));
        Pass(1);
        hidden.SetActive(true);
        Pass(0.1);
        Assert.Equal((bar.MAX_BAR_WIDTH, 1, "5%", true),
            (bar.FillFront.Width, ring.RingFillFront!.FillAmount, energy.AttributeLabel.Value, energy.Alerter.AlertObj.Active));
        Assert.True(range.BarFill.Width > 0);
    }

    [Theory]
    [InlineData(9, false, true), InlineData(49, true, false), InlineData(50, false, false)]
    public void LowEnergyWarns(int energy, bool warns, bool alarms)
    {
        _ring.SetOneAttribute(HorseAttributes.ENERGY, new(energy, 0, 100), animate: false);
        Assert.Equal((warns, alarms, $"{energy}%"), (_ring.Alerter.WarningObj.Active, _ring.Alerter.AlertObj.Active, _ring.AttributeLabel.Value));
    }

    [Theory]
    [InlineData(30, 30, true), InlineData(30, 20, true), InlineData(30, 40, false)]
    public void WhatRisesIsNoWarning(int before, int after, bool warns)
    {
        _ring.SetTwoAttributes(HorseAttributes.FORM, new(before, 0, 100), new(after, 0, 100), 0);
        Assert.Equal(warns, _ring.Alerter.WarningObj.Active);
    }

    [Theory]
    [InlineData(1, "+1lb", -1.8), InlineData(0, "Ideal", 0), InlineData(12, "+12lbs", -21.6)]
    [InlineData(-7, "-7lbs", 12.6), InlineData(-80, "-80lbs", 90), InlineData(60, "+60lbs", -90)]
    public void TheNeedleLeansToTheHeavySide(int offset, string label, float degrees)
    {
        _needle.SetOneAttribute(HorseAttributes.WEIGHT, Weight(offset), animate: true);
        Assert.Equal(label, _needle.AttributeLabel.Value);
        Assert.Equal(degrees, Angles.Turn(0, _needle.Meter!.Node.Parent!.LocalEulerAngles.Z), 0.1f);
    }

    [Fact]
    public void AChangeCountsUpBesideTheValue()
    {
        _ring.SetTwoAttributes(HorseAttributes.ENERGY, new(84, 0, 100), new(60, 0, 100), 0);
        _needle.SetTwoAttributes(HorseAttributes.WEIGHT, Weight(20), Weight(11), 0);
        Pass(1.6);
        Assert.Equal(("84%", "-24", _ring.NegativeColor), (_ring.AttributeLabel.Value, _ring.ChangeText.Value, _ring.ChangeText.Color));
        Assert.Equal(("+20lbs", "-9"), (_needle.AttributeLabel.Value, _needle.ChangeText.Value));
        _needle.SetTwoAttributes(HorseAttributes.WEIGHT, Weight(11), Weight(11), 0);
        Assert.Equal("+0", _needle.ChangeText.Value);
    }

    /// <summary>Another choice of training: a loss of twenty pounds becomes a gain of one.</summary>
    [Fact]
    public void AGainInWeightIsNeverRed()
    {
        _needle.SetTwoAttributes(HorseAttributes.WEIGHT, Weight(0), Weight(-20), 0);
        Pass(1.6);
        _needle.SetTwoAttributes(HorseAttributes.WEIGHT, Weight(0), Weight(1), 0);
        Pass(0.8);
        Assert.StartsWith("+", _needle.ChangeText.Value);
        Assert.Equal(_needle.PositiveColor, _needle.ChangeText.Color);
    }

    /// <summary>Only what changed waits for its turn.</summary>
    [Fact]
    public void ChangesFollowOneAnother()
    {
        var racing = new RacingModule();
        racing.Initialize();
        foreach (var attribute in racing.Attributes.Keys) racing.Attributes = new() { [attribute] = Graded(2000) };
        var (before, after) = (racing.FullAttributes, racing.FullAttributes);
        after[HorseAttributes.ENERGY].ClampedAddition(-10);
        after[HorseAttributes.SPEED].ClampedAddition(50);
        var display = new Node("Panel", Manager.LayerScreen, isInterface: true).AddComponent<AttributeDisplay>();
        display.InitializeBeforeAfter(before, after);
        Assert.Equal(0.2, display.MeterDelay, 0.001);
    }

    [Fact]
    public void ARangeStandsInItsPlaceOnTheScale()
    {
        var range = Stand<RangeBar>("RangeBar");
        range.BarBacking.Node.GetComponent<LayoutElement>()!.Destroy();
        range.SetData(new("Distance"), "", new Range(5, 8), new Range(2, 12));
        range.BarBacking.Width = 200;
        range.DelayedInit();
        Assert.Equal((20f, 60f), (range.BarFill.Node.LocalPosition.X, range.BarFill.Width));
        Assert.Equal(("5", "8"), (range.InnerTextLeft.Value, range.InnerTextRight.Value));
    }

    private static T Stand<T>(string part, Node? parent = null) where T : Component =>
        Layouts.Instantiate<T>("Prefabs/Components/" + part, parent ?? Manager.LayerScreen);

    private static GradedAttribute Graded(int value) => new(value, 1000, 5999);
    private static VarianceAttribute Weight(int offset) => new(1000 + offset, 100, 1300, 1000);
}
