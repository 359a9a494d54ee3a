/*
 * Offers either the bet types or the fixed amounts in one sliding list. Show rebuilds the rows for
 * the asked Kind and slides the container up. A tapped WagerScrollRow raises a static event, on
 * which WageringScreen stores the choice and calls Hide.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The list that slides up to choose a bet's type or amount.</summary>
public sealed class WagerScrollComponent : Component
{
    private const float HiddenY = -1000, ShownY = 15;
    private const double SlideSeconds = 0.3;

    private static readonly double[] Amounts =
        [1_000, 2_000, 3_000, 4_000, 5_000, 10_000, 15_000, 20_000, 25_000, 50_000, 100_000, 150_000, 200_000, 250_000, 500_000, 1_000_000];

    public UiRect MovableContainer = null!;
    public Text Title = null!;
    public Template RowTemplate = null!;
    public Node RowParent = null!;

    public enum Kind { Type, Amount }

    public void Show(LocalizationKey title, Kind kind)
    {
        // Moved down before the node is switched on, so that the list does not appear for a moment
        // where it last stood.
        MovableContainer.AnchoredPosition = MovableContainer.AnchoredPosition with { Y = HiddenY };
        Node.SetActive(true);
        Title.Value = BkLoc.T(title);
        BkUtils.DeleteChildren(RowParent);
        if (kind == Kind.Type)
            foreach (var type in Enum.GetValues<WagerTypes>()) AddRow().SetData(type);
        else
            foreach (double amount in Amounts) AddRow().SetData(amount);
        BkUtils.DoLocalMoveYRectTransform(MovableContainer, HiddenY, ShownY, SlideSeconds);
    }

    public void Hide() => Node.SetActive(false);

    private WagerScrollRow AddRow() => RowTemplate.Instantiate<WagerScrollRow>(RowParent);
}
