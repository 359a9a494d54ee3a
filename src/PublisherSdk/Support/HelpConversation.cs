/*
 * Shows the ticket kept by LocalSupportDesk and sends the player's input to it. Writing, judging
 * and rating all go through Do, which makes the change, reads the conversation back and redraws it
 * with Show. Enabling the component does the same with an empty change. The ticket's stage alone
 * decides which of the three input panels is visible.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The player's open ticket as a chat, and below it what he can do next: write, judge an answer, or rate the help.</summary>
public sealed class HelpConversation : Component
{
    public Node Messages = null!, Form = null!, Verdict = null!, Survey = null!;
    public ScrollView Thread = null!;
    public Text Status = null!;
    public InputField Draft = null!;
    public Button SendButton = null!;
    public Template FromPlayer = null!, FromSupport = null!;

    /// <summary>
    /// Must be set before the player writes, judges or rates; merely showing the conversation uses
    /// a static read.
    /// </summary>
    internal LocalSupportDesk Desk { get; set; } = null!;

    public void OnDraftChanged(string text) => SendButton.Usable = !string.IsNullOrWhiteSpace(text);

    public void Send()
    {
        // Submitting from the input field also lands here, past the button, so a blank draft has
        // to be stopped again.
        if (!SendButton.Usable) return;
        Do(() =>
        {
            Desk.Write(Draft.Value.Trim());
            // Cleared only after Write returns, so a draft that could not be saved stays in the
            // field.
            Draft.Value = "";
        });
    }

    public void Judge(bool isSolved) => Do(() => Desk.Judge(isSolved));
    public void Rate(int stars) => Do(() => Desk.Rate(stars), "sdk_help_thanks");

    protected override void OnCreate() => Draft.OnSubmit += _ => Send();
    protected override void OnEnabled() => Do(() => { });

    private void Do(Action change, string greeting = "sdk_help_greeting")
    {
        try
        {
            change();
            Show(LocalSupportDesk.ReadConversation(), greeting);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            VtLogger.LogError("A ticket could not be kept: " + e.Message);
            Status.Value = TextSource.Get("sdk_help_not_saved");
        }
    }

    private void Show(Ticket? ticket, string greeting)
    {
        BkUtils.DeleteChildren(Messages);
        // The greeting is put in front for display only and is not part of the ticket. With no
        // ticket it is the sole message.
        foreach (var message in (ticket?.Messages ?? []).Prepend(new(false, TextSource.Get(greeting))))
            (message.IsFromPlayer ? FromPlayer : FromSupport).Instantiate<Text>(Messages).Value = message.Text;

        // No ticket or Waiting shows the form, Answered the verdict, Solved the survey; in any
        // other stage all three are hidden.
        Form.SetActive(ticket is null or { State: Ticket.Stage.Waiting });
        Verdict.SetActive(ticket?.State == Ticket.Stage.Answered);
        Survey.SetActive(ticket?.State == Ticket.Stage.Solved);
        Status.Value = ticket == null ? TextSource.Get("sdk_help_privacy") : TextSource.Get("sdk_help_filed").Replace("{ticket}", ticket.Id);
        StartRoutine(ScrollToNewest());
    }

    private IEnumerator<Wait?> ScrollToNewest()
    {
        yield return Wait.EndOfFrame;
        Thread.ScrollToEnd();
    }
}
