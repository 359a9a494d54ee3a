/*
 * Checks how texts become colours, bay types and offer tags, and which exception an unknown text
 * or a fraction causes.
 */
namespace Klavern.Tests;

public sealed class TranslatorTests
{
    /// <summary>
    /// Each number keeps its low eight bits: 256 is 0x100 and leaves 0, while -1 has all bits set
    /// and leaves 255. A fifth part is not even parsed.
    /// </summary>
    [Theory]
    [InlineData("255,128,0,255", 255, 128, 0, 255)]
    [InlineData("256,-1,3,4,ignored", 0, 255, 3, 4)]
    public void AColourKeepsTheLowBitsOfItsFirstFourNumbers(string text, byte red, byte green, byte blue, byte alpha) =>
        Assert.Equal(new Color32(red, green, blue, alpha), ColorTranslator.FromApi(text));

    [Fact]
    public void OnlyTheExactTextsOfTheWireAreTranslated()
    {
        Assert.All(Enum.GetValues<BayType>(), type => Assert.Equal(type, BayTypeTranslator.FromApi(type.ToString())));
        Assert.Equal(OfferTag.gacha_pack, OfferTagTranslator.FromApi("gacha_pack"));

        Assert.Equal("Unexpected bay type: bay", Assert.Throws<ArgumentException>(() => BayTypeTranslator.FromApi("bay")).Message);
        Assert.Equal("Invalid source versus", Assert.Throws<ArgumentException>(() => OfferTagTranslator.FromApi("versus")).Message);
        Assert.Throws<FormatException>(() => ColorTranslator.FromApi("1,2,3,0.5"));
    }
}
