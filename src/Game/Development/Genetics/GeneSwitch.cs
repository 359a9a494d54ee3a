using Klavern.Engine;
using Klavern.Genes;

namespace Klavern;

/// <summary>One parent's allele of one gene; each press steps to the next.</summary>
public sealed class GeneSwitch : Component
{
    /// <summary>The parent, the gene and its new allele.</summary>
    public static BkEvent<int, string, int> OnGeneSwitched = new();

    public int ParentID;
    public string GeneName = "";
    public int NumberOfStates;
    public Text GeneStateText = null!;

    private int _currentState;

    public void SetData(Allele allele)
    {
        if (allele.Name != GeneName) throw new InvalidOperationException("Genes are out of sync!");
        Show(allele.Id);
    }

    /// <summary>Called by the layout.</summary>
    public void OnSwitch()
    {
        Show((_currentState + 1) % NumberOfStates);
        OnGeneSwitched.RaiseFrom(this, ParentID, GeneName, _currentState);
    }

    private void Show(int state) => (_currentState, GeneStateText.Value) = (state, state.ToDigits());
}
