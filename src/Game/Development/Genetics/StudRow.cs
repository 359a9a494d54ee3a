using Klavern.Engine;

namespace Klavern;

/// <summary>A stud in the genetics editor's list.</summary>
public sealed class StudRow : Component
{
    public Text Name = null!;
    public Text ID = null!;
    public GradeIcon GradeIcon = null!;

    public void SetData(string id, Horse stud)
    {
        (Name.Value, ID.Value) = (stud.Name, id);
        GradeIcon.SetGrade(stud.LetterGrade);
    }

    /// <summary>Called by the layout.</summary>
    public void OnTapped() => Node.GetComponentInParent<GeneticsEditor>()!.OnHorseRowTapped(ID.Value);
}
