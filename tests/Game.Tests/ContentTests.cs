using Klavern.Engine;

namespace Klavern.Tests;

public class ContentTests
{
    /// <summary>Everything that a layout names exists, and every letter can be drawn; each problem names its file.</summary>
    [Fact]
    public void LayoutsAndTextsAreSound()
    {
        Assert.NotEmpty(Assets.Paths<LayoutFile>());
        var problems = ContentCheck.Run().ToList();
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }
}
