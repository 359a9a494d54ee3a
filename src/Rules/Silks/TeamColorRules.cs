using Klavern.Model;

namespace Klavern;

public static class TeamColorRules
{
    /// <summary>A new copy of the silks in which every career begins.</summary>
    public static TeamColors Default => new()
    {
        Pattern = "Shirt_B_Brackwell",
        JockeyBaseColor = nameof(ColorEnum.RED_03),
        JockeyCrestColor = nameof(ColorEnum.GREY_01),
        JockeyTrimColor = nameof(ColorEnum.GREY_05),
        EditablePattern = true,
    };
}
