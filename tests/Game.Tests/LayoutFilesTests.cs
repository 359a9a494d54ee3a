using Klavern.Engine;

namespace Klavern.Tests;

public class LayoutFilesTests
{
    /// <summary>Fields, references, methods, pictures and texts of every layout exist; each problem names file and line.</summary>
    [Fact]
    public void AllLayoutsAreSound()
    {
        WidgetSheetTexts.Use();
        Assert.NotEmpty(Assets.Paths<LayoutFile>());
        Assert.Empty(Layouts.CheckAll());
    }
}
