using Klavern.Engine;

namespace Klavern;

/// <summary>A grade's badge. A new grade pops in; a fill can show how far an attribute is into its grade.</summary>
public sealed class GradeIcon : UIComponentBase
{
    private const float PopScale = 1.5f;
    private const double PopSeconds = 0.2;

    public bool UseSmallIcon;
    public Image? BackingFill;

    private Grade? _myGrade;

    public void SetGrade(Grade grade, double delay = 0, GradedAttribute? attribute = null)
    {
        if (_myGrade == null) ShowSprite(grade);
        else if (!ReferenceEquals(grade, _myGrade))
        {
            Node.KillTweens();
            BkUtils.SetLocalScale(Node, 1);
            Node.ScaleTo(PopScale, PopSeconds).After(delay).OnEnd(SetNewGrade);
        }
        _myGrade = grade;
        if (attribute != null) BackingFill?.FillAmount = AttributeBar.ShareOf(attribute.LetterGrade.RangeForCompoundLetter, attribute.Current);
    }

    private void SetNewGrade()
    {
        ShowSprite(_myGrade!);
        Node.ScaleTo(1, PopSeconds);
    }

    private void ShowSprite(Grade grade)
    {
        if (Node.GetComponent<Image>() is { } image) image.Sprite = UseSmallIcon ? grade.SmallSprite : grade.FullSprite;
    }
}
