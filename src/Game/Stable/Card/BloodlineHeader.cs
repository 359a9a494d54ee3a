namespace Klavern;

/// <summary>A horse in a family tree. How deep its layout nests parents decides how many generations show.</summary>
public sealed class BloodlineHeader : HorsecardHeader
{
    public BloodlineHeader? Parent1Display;
    public BloodlineHeader? Parent2Display;
    public HorseIconComponent? HorseIcon;

    protected override void Fill(Horse? horse)
    {
        base.Fill(horse);
        // Of old ancestors only the name is known: their head stays a plain shape.
        if (horse?.FindModule<GeneticsModule>() != null) HorseIcon?.SetData(horse, isUserHorse: true);
        var bloodline = horse?.GetModule<BloodlineModule>();
        Parent1Display?.SetData(HorseFinder.FindHorse(bloodline?.Parent1));
        Parent2Display?.SetData(HorseFinder.FindHorse(bloodline?.Parent2));
    }
}
