/*
 * Checks the tab-separated lines of the text survey, which give path, faults and text for a label,
 * against labels of known place and width. A frame runs first so that the labels are laid out.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class TextSurveyTests : InterfaceTest
{
    [Theory]
    [InlineData(0, 400, false, "")]
    [InlineData(0, 60, false, "cut off")]
    [InlineData(0, 60, true, "broken inside a word")]
    [InlineData(-250, 400, false, "off the canvas")]
    public void TheSurveyNamesWhatIsWrongWithAText(float x, float width, bool wraps, string faults)
    {
        Label("Name", x, 0, width).Wraps = wraps;
        Frames(1);

        Assert.Equal([$"Root/Name\t{faults}\tThoroughbred"], TextSurvey.Lines());
    }

    [Fact]
    public void TextsOverlapByTheirLettersNotByTheirBoxes()
    {
        Label("First", 0, 0, 400);
        Label("Second", 20, 0, 400);
        // The boxes are 300 high, so this one overlaps the other two by far; its letters stand 80
        // lower and touch neither, hence the empty fault.
        Label("Below", 0, -80, 400);
        Frames(1);

        Assert.Equal(["over Second", "over First", ""], TextSurvey.Lines().Select(line => line.Split('\t')[1]));
    }

    private Text Label(string name, float x, float y, float width)
    {
        var text = new Node(name, Root, isInterface: true).AddComponent<Text>();
        (text.Rect.Size, text.Rect.AnchoredPosition) = (new Vector2(width, 300), new Vector2(x, y));
        text.Value = "Thoroughbred";
        return text;
    }
}
