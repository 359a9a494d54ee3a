/*
 * Checks the current Theme against itself: names it lists must resolve, and colours must pick the
 * right shade on ink. The first test needs few assertions, because a lookup that throws fails it.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class ThemeTests
{
    [Fact]
    public void EveryNameInTheThemeLeadsSomewhere()
    {
        var theme = Theme.Current;
        foreach (string color in theme.NamesIn("color")) theme.Color(color);
        foreach (string role in theme.NamesIn("type")) Assert.True(theme.Role(role).Size >= 16, role);
        // "rest" is tried for each style; other names count as states only if they have a text
        // entry, which keeps out plain properties.
        foreach (string group in (string[])["panel", "surface", "button"])
            foreach (string style in theme.NamesIn(group).Where(name => name != "metrics"))
                foreach (string state in theme.NamesIn($"{group}.{style}").Prepend("rest")
                    .Where(state => theme.Has($"{group}.{style}.{state}.text") || state == "rest"))
                    theme.Surface(style, state);
    }

    [Fact]
    public void ColoursHaveAShadeForInk()
    {
        var theme = Theme.Current;
        Assert.Equal(theme.Color("good-on-ink"), theme.Color("good", isOnInk: true));
        Assert.Equal(theme.Color("good"), theme.Color("good", isOnInk: false));
        // Without an ink shade of its own, a colour answers with itself.
        Assert.Equal(theme.Color("accent"), theme.Color("accent", isOnInk: true));
        Assert.Throws<KeyNotFoundException>(() => theme.Color("mauve"));
    }
}
