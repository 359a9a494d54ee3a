using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The race report: every runner's grades and skills, with those marked that this race asked for.</summary>
public sealed class RaceReportDetailedHorseInfo : Component
{
    public Template HorseInfoRowTemplate = null!;
    public Node Mount = null!;
    public Text HeaderLabelGrass = null!;
    public Text HeaderLabelDirt = null!;
    public Text HeaderLabelMud = null!;
    public Text HeaderLabelRight = null!;
    public Text HeaderLabelLeft = null!;

    private uint _count;
    private List<HorseSkill> _learned = [];
    private bool _isLeft, _isDirt, _isMud;

    public void SetRaceDetails(RaceResult race)
    {
        _learned = race.LearnedSkills;
        var conditions = race.Race.Conditions;
        _isLeft = Highlight(HeaderLabelLeft, conditions.Direction == TrackDirections.TURN_LEFT);
        _isDirt = Highlight(HeaderLabelDirt, conditions.Surface == TrackSurfaces.DIRT);
        _isMud = Highlight(HeaderLabelMud, conditions.Weather == WeatherConditions.RAINY);
        Highlight(HeaderLabelRight, conditions.Direction == TrackDirections.TURN_RIGHT);
        Highlight(HeaderLabelGrass, conditions.Surface == TrackSurfaces.GRASS);
    }

    /// <summary>Adds a runner's row. The winner's must come first; that of the player's horse goes to the top, where it is seen without scrolling.</summary>
    public void AddRow(RegistrationData entrant)
    {
        var row = HorseInfoRowTemplate.Instantiate<RaceReportHorseInfoRow>(Mount);
        row.SetData(entrant.Horse, ++_count, entrant.IsUser ? _learned : []);
        row.SetHighlights(_isLeft, _isDirt, _isMud);
        row.YouBackground.SetActive(entrant.IsUser);
        if (entrant.IsUser) row.Node.SetAsFirstSibling();
    }

    private static bool Highlight(Text header, bool applies)
    {
        if (applies) header.Color = ColorManager.GlobalButtonColor;
        return applies;
    }
}
