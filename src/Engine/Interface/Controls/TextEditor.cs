using System.Globalization;

namespace Klavern.Engine;

/// <summary>A line of text being edited: cursor, selection and what the keys do to them. A cursor never stands inside a character.</summary>
public sealed class TextEditor
{
    public string Text { get; private set; } = "";

    /// <summary>The character before which the cursor stands.</summary>
    public int Cursor { get; private set; }

    /// <summary>The other end of the selection; the cursor's own place when nothing is selected.</summary>
    public int Anchor { get; private set; }

    /// <summary>The longest text that can be entered, in characters; 0 sets no limit.</summary>
    public int Limit { get; set; }

    public int Start => Math.Min(Cursor, Anchor);
    public int End => Math.Max(Cursor, Anchor);
    public string Selection => Text[Start..End];

    /// <summary>The number of characters as a reader counts them.</summary>
    public int Length => CountCharacters(Text);

    /// <summary>What still follows the cursor goes on following it: a sign that is taken out before it must not make it jump.</summary>
    public void SetText(string text)
    {
        string following = Text[Cursor..];
        Cursor = Anchor = text.EndsWith(following, StringComparison.Ordinal) ? text.Length - following.Length : Math.Min(Cursor, text.Length);
        Text = text;
    }

    /// <summary>
    /// In place of the selection, as far as the limit allows.
    /// A line feed at the end is dropped; others, and all control characters, become blanks.
    /// </summary>
    public void Insert(string typed)
    {
        typed = string.Concat(typed.TrimEnd('\r', '\n').ReplaceLineEndings(" ").Select(character => char.IsControl(character) ? ' ' : character));
        string rest = Text.Remove(Start, End - Start);
        if (Limit > 0) typed = Truncate(typed, Limit - CountCharacters(rest));
        int at = Start;
        Text = rest.Insert(at, typed);
        Cursor = Anchor = at + typed.Length;
    }

    public void MoveTo(int place, bool selects)
    {
        Cursor = Math.Clamp(place, 0, Text.Length);
        if (!selects) Anchor = Cursor;
    }

    /// <summary>Moves the cursor by one character or word to the left or right. Without Shift, a selection collapses to that side first.</summary>
    public void Step(int direction, bool byWord, bool selects)
    {
        if (!selects && !byWord && Start != End) MoveTo(direction < 0 ? Start : End, false);
        else MoveTo(byWord ? WordFrom(Cursor, direction) : Next(Cursor, direction), selects);
    }

    /// <summary>Deletes the selection, else one character or word beside the cursor.</summary>
    public void Delete(int direction, bool byWord)
    {
        if (Start == End) Step(direction, byWord, selects: true);
        Insert("");
    }

    public void SelectAll() => (Anchor, Cursor) = (0, Text.Length);

    public void SelectWordAt(int place)
    {
        Anchor = place < Text.Length && char.IsLetterOrDigit(Text[place]) ? WordFrom(Next(place, 1), -1) : WordFrom(place, -1);
        Cursor = Anchor;
        while (Cursor < Text.Length && char.IsLetterOrDigit(Text[Cursor])) Cursor++;
    }

    private int Next(int place, int direction)
    {
        if (direction > 0) return place >= Text.Length ? place : place + StringInfo.GetNextTextElementLength(Text, place);
        int before = 0;
        for (int at = 0; at < place; at += StringInfo.GetNextTextElementLength(Text, at)) before = at;
        return before;
    }

    private int WordFrom(int place, int direction)
    {
        bool IsWord(int at) => char.IsLetterOrDigit(Text[direction < 0 ? at - 1 : at]);
        bool AtEnd(int at) => direction < 0 ? at <= 0 : at >= Text.Length;
        while (!AtEnd(place) && !IsWord(place)) place = Next(place, direction);
        while (!AtEnd(place) && IsWord(place)) place = Next(place, direction);
        return place;
    }

    private static int CountCharacters(string text) => new StringInfo(text).LengthInTextElements;

    private static string Truncate(string text, int characters)
    {
        var elements = new StringInfo(text);
        if (elements.LengthInTextElements <= characters) return text;
        return characters <= 0 ? "" : elements.SubstringByTextElements(0, characters);
    }
}
