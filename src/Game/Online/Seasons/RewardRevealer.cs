using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>A closed gift that shows what it holds, after a flash.</summary>
public sealed class RewardRevealer : UIComponentBase
{
    public ItemIconDisplay IconDisplay = null!;
    public ItemCountDisplay CountDisplay = null!;
    public Graphic Flash = null!;

    /// <param name="delayNumber">How many others open before it.</param>
    public void SetData(Gift gift, int delayNumber)
    {
        IconDisplay.SetIcon("inbox");
        CountDisplay.SetCount(null);
        BkUtils.SetAlpha(Flash, 0);
        CallAfter(2 + delayNumber * 0.5, () => Reveal(gift));
    }

    private void Reveal(Gift gift)
    {
        Flash.Node.ScaleTo(1, 0.25);
        Flash.AlphaTo(1, 0.25).OnEnd(() =>
        {
            IconDisplay.SetIcon(gift.SpritePath);
            CountDisplay.SetCount(gift.Count);
            Flash.AlphaTo(0, 0.1).OnEnd(() => Flash.Node.SetActive(false));
        });
    }
}
