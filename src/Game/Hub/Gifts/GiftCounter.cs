using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>A badge with the number of gifts in the inbox, as the server last told it.</summary>
public sealed class GiftCounter : UIComponentBase
{
    public Node CounterObject = null!;
    public Text Counter = null!;

    protected override void OnCreate()
    {
        ServerCache.OnInboxUpdate += OnInboxUpdate;
        Show(User.Inbox.UnclaimedGifts.Count);
    }

    private void OnInboxUpdate(Inbox? inbox)
    {
        if (inbox?.UnclaimedGifts is { } gifts) Show(gifts.Count);
    }

    private void Show(int count)
    {
        Counter.Value = count.ToDigits();
        CounterObject.SetActive(count > 0);
    }
}
