namespace Klavern.Engine;

/// <summary>
/// Base of rows and columns: children one after the other. Each gets the length it prefers, less when there is too little room, and flexible ones
/// share what is left over.
/// </summary>
public abstract class Line(Axis axis, Align align, bool stretch) : LayoutGroup(align)
{
    private bool _stretch = stretch, _reversed, _phrase;

    /// <summary>Makes all children as wide as the column, or as high as the row.</summary>
    public bool Stretch { get => _stretch; set => Set(ref _stretch, value); }

    /// <summary>The first child comes last.</summary>
    public bool Reversed { get => _reversed; set => Set(ref _reversed, value); }

    /// <summary>The children are read as one phrase, a label and its value: in a right-to-left language they stand the other way round.</summary>
    public bool Phrase { get => _phrase; set => Set(ref _phrase, value); }

    public override Extent Measure(Axis measured)
    {
        float min = 0, preferred = 0, flexible = 0;
        var members = Members();
        foreach (var member in members)
        {
            var wanted = member.Wanted(measured);
            if (measured == axis)
            {
                min += wanted.Min;
                preferred += wanted.Preferred;
                flexible += wanted.Flexible;
            }
            else
            {
                min = Math.Max(min, wanted.Min);
                preferred = Math.Max(preferred, wanted.Preferred);
                flexible = Math.Max(flexible, wanted.Flexible);
            }
        }
        float extra = Pad.Along(measured) + (measured == axis ? Gap * Math.Max(0, members.Count - 1) : 0);
        return new Extent(min + extra, preferred + extra, flexible);
    }

    public override void Arrange(Axis arranged)
    {
        var members = Members();
        if (members.Count == 0) return;
        if (_reversed != (_phrase && FontFaces.IsRightToLeft)) members.Reverse();
        float room = Rect.CurrentSize[(int)arranged] - Pad.Along(arranged);
        if (arranged == axis) ArrangeAlong(members, room - Gap * (members.Count - 1));
        else ArrangeAcross(members, arranged, room);
    }

    private void ArrangeAlong(List<UiRect> members, float room)
    {
        float min = 0, preferred = 0, flexible = 0;
        foreach (var member in members)
        {
            var wanted = member.Wanted(axis);
            min += wanted.Min;
            preferred += wanted.Preferred;
            flexible += wanted.Flexible;
        }
        float spare = Math.Max(0, room - preferred);
        float generosity = preferred > min ? Math.Clamp((room - min) / (preferred - min), 0, 1) : 1;
        float unused = flexible > 0 ? 0 : spare;

        bool downwards = axis == Axis.Vertical;
        float place = Pad.Before(axis) + unused * Align.Share(axis);
        if (downwards) place += room - unused + Gap * (members.Count - 1);
        foreach (var member in members)
        {
            var wanted = member.Wanted(axis);
            float length = wanted.Min + (wanted.Preferred - wanted.Min) * generosity;
            if (flexible > 0) length += spare * wanted.Flexible / flexible;
            member.Place(axis, downwards ? place - length : place, length);
            place += downwards ? -length - Gap : length + Gap;
        }
    }

    private void ArrangeAcross(List<UiRect> members, Axis across, float room)
    {
        foreach (var member in members)
        {
            var wanted = member.Wanted(across);
            float length = Stretch || wanted.Flexible > 0 ? room : Math.Clamp(wanted.Preferred, wanted.Min, Math.Max(wanted.Min, room));
            member.Place(across, Pad.Before(across) + (room - length) * Align.Share(across), length);
        }
    }
}
