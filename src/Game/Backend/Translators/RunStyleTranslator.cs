namespace Klavern;

public static class RunStyleTranslator
{
    private static readonly TextTable<RunningStyle> Table = new("Unexpected running style: ",
        (Model.RunningStyle.Pacesetter, RunningStyle.PACESETTER),
        (Model.RunningStyle.Stalker, RunningStyle.STALKER),
        (Model.RunningStyle.Closer, RunningStyle.CLOSER),
        (Model.RunningStyle.Flexible, RunningStyle.FLEXIBLE));

    public static RunningStyle FromApi(string? text) => Table.ToValue(text);
}
