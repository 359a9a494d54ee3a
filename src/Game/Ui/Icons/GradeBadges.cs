using System.Numerics;
using System.Xml.Linq;
using Klavern.Engine;

namespace Klavern;

/// <summary>The badges of all grades, made of one shield: plate, rim and letter take the theme's colours.</summary>
internal static class GradeBadges
{
    private const string SetName = "GradeIcons", Shield = "grade-badge";

    /// <summary>How much larger the letters of small badges are, or nobody could read them.</summary>
    private const float SmallBadgeLetters = 1.1f;

    private static readonly float[] LetterSizes = [27, 23, 18.5f];
    private static readonly Vector2 Middle = new(24, 23.5f);

    public static IconSet Set { get; } = BuildSet();

    private static IconSet BuildSet()
    {
        foreach (string letter in Theme.Current.NamesIn("grade"))
        {
            string name = $"{SetName}/ICON_{Stats.Grade.ToEnumValue(letter)}_";
            Assets.Add(name + "FULL", () => Make(letter, 1));
            Assets.Add(name + "SMALL", () => Make(letter, SmallBadgeLetters));
        }
        return new IconSet(SetName);
    }

    private static Sprite Make(string grade, float enlarged)
    {
        string look = $"grade.{grade}.";
        var svg = XDocument.Load(Assets.FileOf<Sprite>(Shield)!).Root!;
        Part("plate").SetAttributeValue("fill", Theme.Current.Name(look + "plate"));
        if (Theme.Current.Has(look + "rim"))
        {
            Part("rim").SetAttributeValue("stroke", Theme.Current.Name(look + "rim"));
            Part("rim").SetAttributeValue("stroke-opacity", 1);
        }
        string letters = Theme.Current.Has(look + "label") ? Theme.Current.Name(look + "label") : grade;
        string outline = Lettering.Outline(letters, "figure", LetterSizes[letters.Length - 1] * enlarged, Middle);
        svg.Add(new XElement(svg.Name.Namespace + "path", new XAttribute("d", outline), new XAttribute("fill", Theme.Current.Name(look + "letter"))));
        return new Sprite(grade, Icon.Parse(svg.ToString()));

        XElement Part(string id) => svg.Elements().First(path => path.Attribute("id")?.Value == id);
    }
}
