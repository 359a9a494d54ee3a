namespace Klavern;

public static class HorseAttributeNameTranslator
{
    private static readonly TextTable<HorseAttributes> Table = new("Unexpected horse attribute name: ",
        (Model.HorseAttributes.Speed, HorseAttributes.SPEED),
        (Model.HorseAttributes.Stamina, HorseAttributes.STAMINA),
        (Model.HorseAttributes.Start, HorseAttributes.START),
        (Model.HorseAttributes.Burst, HorseAttributes.BURST),
        (Model.HorseAttributes.Temper, HorseAttributes.TEMPER),
        (Model.HorseAttributes.Heart, HorseAttributes.HEART),
        (Model.HorseAttributes.Form, HorseAttributes.FORM),
        (Model.HorseAttributes.Energy, HorseAttributes.ENERGY),
        (Model.HorseAttributes.Weight, HorseAttributes.WEIGHT));

    public static HorseAttributes FromApi(string? text) => Table.ToValue(text);
    public static string ToApi(HorseAttributes value) => Table.ToText(value);
}
