using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The engagement service's stand-in: writes each call to "Vantorel/engagement.log", and shows a message when a developer asks for one.</summary>
public sealed class LocalEngagementService : IEngagementService
{
    private readonly QueueFile _log = new("engagement.log");

    public CRMMessageListener? MessageListener { get; set; }
    public CRMButtonListener? ButtonListener { get; set; }
    public PushNotificationListener? PushListener { get; set; }

    /// <summary>By "resource.attribute".</summary>
    public Dictionary<string, string> Resources { get; } = [];

    public void Init(int appId, string apiKey, EngagementSetup setup) => Note(nameof(Init), appId, setup.ToString());
    public void NamedEvent(string name, TextMap? payload = null) => Note(nameof(NamedEvent), name, payload);
    public void UserUpdate(TextMap properties) => Note(nameof(UserUpdate), properties);
    public void CurrencyGiven(string currency, double amount) => Note(nameof(CurrencyGiven), currency, amount);
    public void Purchase(string? item, string currency, int cost, int quantity) => Note(nameof(Purchase), item, currency, cost, quantity);

    public void Iap(int quantity, string? productId, double price, string? currency, IReadOnlyDictionary<string, long> rewards) =>
        Note(nameof(Iap), quantity, productId, price, currency, rewards);

    public void IapGooglePlay(string? productId, double price, string? currency, IReadOnlyDictionary<string, long> rewards, string receipt, string signature) =>
        Note(nameof(IapGooglePlay), productId, price, currency, rewards, receipt, signature);

    public string? ResourceAttribute(string resourceId, string attributeName) => Resources.GetValueOrDefault($"{resourceId}.{attributeName}");

    /// <param name="action">The link behind its button.</param>
    public void ShowMessage(string action)
    {
        MessageListener?.OnShow();
        VantorelSDK.ShowNativeAlert(TextSource.Get("sdk_message_title"), TextSource.Get("sdk_message_body"),
            TextSource.Get("sdk_message_button"), TextSource.Get("close"),
            () =>
            {
                ButtonListener?.OnAction(action);
                MessageListener?.OnDismiss();
            },
            () => MessageListener?.OnDismiss());
    }

    private void Note(string call, params object?[] arguments) => _log.Append([VtJson.Write(new Dictionary<string, object?> { [call] = arguments })]);
}
