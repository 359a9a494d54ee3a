namespace Klavern.Scheduling;

public static class LocationHelper
{
    public static Countries GetCountryFromLocation(int location) => location switch
    {
        >= 42 and <= 46 => Countries.UAE,
        >= 47 and <= 60 => Countries.AUSTRALIA,
        _ => Countries.USA,
    };
}
