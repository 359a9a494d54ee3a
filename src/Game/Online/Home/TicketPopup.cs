using Klavern.Engine;

namespace Klavern;

/// <summary>A popup about the ticket for Grade I races, which jumps in after a moment.</summary>
public abstract class TicketPopup : UIPopupBase
{
    public Node RaceTicketObject = null!;

    protected override void OnCreate() => RaceTicketObject.SetActive(false);

    protected override void PopupStart() => CallAfter(0.5, ShowTicket);

    protected virtual void ShowTicket()
    {
        RaceTicketObject.SetActive(true);
        BkUtils.PunchScale(RaceTicketObject);
    }
}

/// <summary>The popup that tells the player that he has won the ticket.</summary>
public sealed class PopupTicketGet : TicketPopup
{
    public static void Open() => PopupLoader.LoadPopup(Popups.PopupTicketGet);

    protected override void ShowTicket()
    {
        base.ShowTicket();
        AudioManager.Instance?.PlayDingNeigh();
    }
}

/// <summary>The popup for a race that needs the ticket, when the player has none.</summary>
public sealed class PopupTicketRequired : TicketPopup
{
    public static void Open() => PopupLoader.LoadPopup(Popups.PopupTicketRequired);
}
