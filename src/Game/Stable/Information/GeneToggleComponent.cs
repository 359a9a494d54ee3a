/*
 * Shows a gene's two alleles as numbered, coloured boxes and reports a click through a static
 * event that carries the gene's raw name. GeneticInformationTab creates one toggle per gene,
 * listens to that event and calls SetVisualSelected on each, so a click alone lights nothing here.
 */
using Klavern.Engine;
using Klavern.Genes;

namespace Klavern;

/// <summary>One gene with the allele of each parent. Allele 0 is pale, every other one stands out.</summary>
public sealed class GeneToggleComponent : UIComponentBase
{
    public static BkEvent<string> OnGeneExpand = new();

    public Panel Face = null!;
    public Text GeneName = null!;
    public Panel Box1 = null!, Box2 = null!;
    public Text Allele1 = null!, Allele2 = null!;

    public string RawGeneName { get; private set; } = "";

    public void SetData(Allele first, Allele second)
    {
        // The untranslated name is kept because it is both the event's argument and the key that
        // the tab compares and looks up.
        Node.Name = "Gene" + (RawGeneName = first.Name);
        GeneName.Value = BkLoc.T(RawGeneName);
        Show(first, Box1, Allele1);
        Show(second, Box2, Allele2);
    }

    public void SetVisualSelected(bool selected) => Face.State = selected ? "selected" : "rest";
    public void OnClick() => OnGeneExpand.RaiseFrom(this, RawGeneName);

    private static void Show(Allele allele, Panel box, Text label)
    {
        label.Value = allele.Id.ToDigits();
        box.Color = Theme.Current.Color(allele.Id == 0 ? "paper-sunk" : "ink");
        label.Color = Theme.Current.Color(allele.Id == 0 ? "text-soft" : "text-on-ink");
    }
}
