namespace Klavern;

/// <summary>A stable's silks. An editable pattern takes on the three colours; any other is a picture as it stands.</summary>
public sealed class TeamColors
{
    public ColorEnum BaseColor = ColorEnum.RED_03;
    public ColorEnum CrestColor = ColorEnum.GREY_01;
    public ColorEnum TrimColor = ColorEnum.GREY_05;

    public TeamColors(string pattern, ColorEnum baseColor, ColorEnum crestColor, ColorEnum trimColor)
    {
        SetPattern(pattern);
        (BaseColor, CrestColor, TrimColor) = (baseColor, crestColor, trimColor);
    }

    /// <summary>Reads the colours. One that does not exist is logged and becomes the default one.</summary>
    public TeamColors(Model.TeamColors record)
    {
        Pattern = record.Pattern ?? Pattern;
        EditablePattern = record.EditablePattern;
        BaseColor = BkUtils.ParseEnum(record.JockeyBaseColor, BaseColor);
        CrestColor = BkUtils.ParseEnum(record.JockeyCrestColor, CrestColor);
        TrimColor = BkUtils.ParseEnum(record.JockeyTrimColor, TrimColor);
    }

    /// <summary>The name of the silks' pattern, which is a picture's.</summary>
    public string Pattern { get; private set; } = "Shirt_B_Brackwell";
    public bool EditablePattern { get; private set; }

    public void SetPattern(string pattern) => (Pattern, EditablePattern) = (pattern, JockeySilk.IsEditable(pattern));

    /// <summary>The three colours in the order base, crest, trim.</summary>
    public Color[] GetColorArray() => [ColorManager.UIColors[BaseColor], ColorManager.UIColors[CrestColor], ColorManager.UIColors[TrimColor]];

    public Model.TeamColors ToTeamColorsData() => new()
    {
        Pattern = Pattern,
        JockeyBaseColor = BaseColor.ToString(),
        JockeyCrestColor = CrestColor.ToString(),
        JockeyTrimColor = TrimColor.ToString(),
        EditablePattern = EditablePattern,
    };
}
