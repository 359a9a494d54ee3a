/*
 * Shows the bets in WagerManager.CurrentWagers: Show throws away the old rows and makes one
 * CurrentWagerRow per bet, so the list is as of that call.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The list of the bets that were placed.</summary>
public sealed class MyWagersPane : Component
{
    public Template CurWagerTemplate = null!;
    public Node ScrollViewParent = null!;

    public void Show()
    {
        Node.SetActive(true);
        BkUtils.DeleteChildren(ScrollViewParent);
        foreach (var wager in WagerManager.Instance.CurrentWagers) CurWagerTemplate.Instantiate<CurrentWagerRow>(ScrollViewParent).SetData(wager);
    }

    public void Hide() => Node.SetActive(false);
}
