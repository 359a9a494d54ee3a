/*
 * Switches between a searchable list of questions and the conversation, showing one at a time.
 * OnCreate builds a row for each topic in the SupportQuestions asset, and Search then only hides
 * or shows those rows.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The help view: frequently asked questions, a search through them, and the way to a conversation.</summary>
public sealed class HelpView : SystemView
{
    public Node Questions = null!, Rows = null!, NothingFound = null!, Unread = null!;
    public ScrollView List = null!;
    public HelpConversation Conversation = null!;
    public Template QuestionRow = null!;

    public void Search(string words)
    {
        bool isFound = false;
        // Inactive rows are included, or those hidden by one search could not return in the next.
        foreach (var row in Rows.GetComponentsInChildren<HelpQuestion>(includeInactive: true))
        {
            // Each word must occur in the question or answer, in any order. An empty search has no
            // words, so all rows show.
            row.Node.SetActive(words.Split(' ', StringSplitOptions.RemoveEmptyEntries).All(row.Mentions));
            isFound |= row.Node.Active;
        }
        NothingFound.SetActive(!isFound);
        List.ScrollToTop();
    }

    public void ShowQuestions()
    {
        Conversation.Node.SetActive(false);
        Questions.SetActive(true);
        Unread.SetActive(LocalSupportDesk.HasAnswer);
    }

    public void ShowConversation()
    {
        Questions.SetActive(false);
        Conversation.Node.SetActive(true);
    }

    protected internal override void OnBack()
    {
        // From the conversation, back leads to the questions; from there it closes the view.
        if (Questions.Active) Close();
        else ShowQuestions();
    }

    protected override void OnCreate()
    {
        // A missing asset or a null result gives an empty list.
        foreach (string topic in PartnerCall.Parse<string[]>(Assets.Load<string>("SupportQuestions") ?? "[]") ?? [])
        {
            var row = QuestionRow.Instantiate<HelpQuestion>(Rows);
            (row.Question.Value, row.Answer.Value) = (TextSource.Get($"sdk_faq_{topic}"), TextSource.Get($"sdk_faq_{topic}_answer"));
        }
        ShowQuestions();
    }
}
