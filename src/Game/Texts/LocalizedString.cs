namespace Klavern;

/// <summary>A text in the player's language.</summary>
public sealed record LocalizedString(string Text)
{
    public LocalizedString ToUpper() => new(Capitals.Of(Text, BkLoc.Culture));
    public LocalizedString ToLower() => new(Text.ToLower(BkLoc.Culture));

    public static LocalizedString operator +(LocalizedString text, object? other) => new(text.Text + other);
    public static implicit operator string(LocalizedString text) => text.Text;
    public override string ToString() => Text;
}
