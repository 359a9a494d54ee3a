using Klavern.Engine;

namespace Klavern;

/// <summary>A graded attribute in figures.</summary>
public sealed class CappedAttributeDisplayComponent : Component
{
    public Text AttribName = null!;
    public Text AttribGrade = null!;
    public Text AttribAmount = null!;

    private int _displayStartingValue;

    public void SetData(HorseAttributes name, GradedAttribute attribute, bool animate)
    {
        AttribName.Value = name.ToString();
        AttribGrade.Value = attribute.LetterGrade.EnumValue.Replace("GRADE_", "", StringComparison.Ordinal);
        if (animate)
        {
            UIManager.Instance.AnimateText(AttribAmount, _displayStartingValue, attribute.Current);
            return;
        }
        AttribAmount.Value = attribute.Current.ToDigits();
        _displayStartingValue = attribute.Current;
    }
}
