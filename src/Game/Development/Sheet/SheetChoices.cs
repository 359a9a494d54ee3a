using Klavern.Engine;

namespace Klavern;

public sealed class SheetChoices : Component
{
    public InputField FoalName = null!;
    public Text PaceValue = null!;
    public Text NameProblem = null!;

    private void ShowPace(float pace) => PaceValue.Value = FormattableString.Invariant($"{pace:0}");

    private void CleanName(string name)
    {
        string cleaned = new([.. name.Where(letter => char.IsLetterOrDigit(letter) || letter is ' ' or '-')]);
        NameProblem.Node.SetActive(cleaned != name || NameProblem.Node.Active);
        FoalName.Value = cleaned;
    }
}
