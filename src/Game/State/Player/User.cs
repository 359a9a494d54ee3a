using Klavern.Model;

namespace Klavern;

/// <summary>
/// The model of the player as the server last described him. Each part rebuilds itself when its piece of the state arrives; screens ask every time
/// and keep nothing.
/// </summary>
public static class User
{
    static User() => Create();

    public static UserGame Game { get; private set; } = null!;
    public static UserProfile Profile { get; private set; } = null!;
    public static UserStable Stable { get; private set; } = null!;
    public static UserInventory Inventory { get; private set; } = null!;
    public static UserWallet Wallet { get; private set; } = null!;
    public static UserInbox Inbox { get; private set; } = null!;
    public static Logbook Logbook { get; private set; } = null!;
    public static Demographics Demographics { get; private set; } = null!;

    /// <summary>The selected horse; null only without any horse.</summary>
    public static Horse? CurrentHorse => Game.CurrentHorse;

    /// <summary>Creates the parts of the model, as any first use does. Call it before the first publication, which they must hear.</summary>
    public static void Init() { }

    /// <summary>Begins with a new player and an empty state cache, which forgets all its listeners. For tests.</summary>
    internal static void Reset() => Create();

    // Handlers run in the order of subscription, and later parts rely on earlier ones.
    private static void Create()
    {
        Game = new UserGame();
        Profile = new UserProfile();
        Stable = new UserStable(Game);
        Inventory = new UserInventory();
        Wallet = new UserWallet();
        Inbox = new UserInbox();
        Logbook = new Logbook();
        Demographics = new Demographics();
        ServerCache.OnDemographicsUpdate += OnDemographicsUpdate;
        ServerCache.OnLogbookUpdate += OnLogbookUpdate;
    }

    private static void OnDemographicsUpdate(Demographics? record) => Demographics = record ?? Demographics;
    private static void OnLogbookUpdate(Logbook? record) => Logbook = record ?? Logbook;
}
