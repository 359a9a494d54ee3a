using Klavern.Engine;
using Klavern.Inventory;

namespace Klavern;

/// <summary>The stud's card, when the popup is about a breeding right.</summary>
public sealed partial class PopupWithImage
{
    private const string BreedingRightKey = "breeding_contract";

    public Node BreedingRightContainer = null!;
    public BreedingRightSelector BreedingRightDisplay = null!;

    /// <summary>Shows the stud on its card and, in a wide window, beside the panel, until the popup closes.</summary>
    private void ShowBreedingRight()
    {
        BreedingRightContainer.SetActive(false);
        if (GetScreenParam<(string, int)?>(BreedingRightKey) is not var (horseId, count)) return;
        var contract = new BreedingContract(horseId);
        if (contract.Horse is not { } stud) return;
        BreedingRightContainer.SetActive(true);
        BreedingRightDisplay.SetData(contract, count);
        BreedingRightDisplay.ForceHorseRender(stud);
        Barn3DHelper.ShowBehind(this, stud);
    }
}
