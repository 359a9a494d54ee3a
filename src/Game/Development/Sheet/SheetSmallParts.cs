using Klavern.Engine;

namespace Klavern;

public sealed class SheetSmallParts : Component
{
    public ProgressBar Progress = null!;
    public AttributeBar SpeedRing = null!;
    public AttributeBar HeartRing = null!;
    public CappedAttributeDisplayComponent Figures = null!;

    protected override void OnFirstFrame()
    {
        var speed = new GradedAttribute(3450, 1000, 5999);
        SpeedRing.SetTwoAttributes(HorseAttributes.SPEED, speed, new(3600, 1000, 5999), 0);
        HeartRing.SetOneAttribute(HorseAttributes.HEART, new(3500, 1000, 3600));
        Figures.SetData(HorseAttributes.SPEED, speed, animate: UIManager.Exists);
        Progress.SetData(new("Races"), "3/10", 0.3f, animate: true);
    }

    private void Count() => Progress.AnimateToNewValues(3, 10, 10, 1);
}
