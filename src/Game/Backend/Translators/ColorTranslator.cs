using System.Globalization;

namespace Klavern;

/// <summary>Converts colours to and from their wire form, "red,green,blue,alpha"; of each number the low eight bits count.</summary>
public static class ColorTranslator
{
    public static Color32 FromApi(string text)
    {
        string[] channels = text.Split(',');
        return new Color32(Channel(0), Channel(1), Channel(2), Channel(3));

        byte Channel(int index) => unchecked((byte)int.Parse(channels[index], NumberStyles.Integer, CultureInfo.InvariantCulture));
    }
}
