using Klavern.Configuration;
using Klavern.Model;

namespace Klavern;

/// <summary>
/// The player's money. The server keeps the books; what is credited here shows until its next word. Nothing is
/// deducted before the server has charged it.
/// </summary>
public sealed class UserWallet
{
    private readonly Dictionary<string, VirtualCurrencyBundle> _creditedAhead = [];
    private VirtualCurrencyBundle _balance = new();

    /// <summary>Raised with the whole balance after every change.</summary>
    public BkEvent<VirtualCurrencyBundle> OnVirtualCurrencyBalanceUpdate = new();

    /// <summary>Raised with the price that the player could not pay.</summary>
    public BkEvent<VirtualCurrencyBundle> OnPurchaseAttemptFailed = new();

    /// <summary>Raised when the action points are at their cap, so no more come back.</summary>
    public BkEvent OnActionsCapped = new();

    public UserWallet() => ServerCache.OnGameStateUpdate += OnGameStateUpdate;

    public uint Horseshoes => _balance.Horseshoes;
    public uint Cash => _balance.Cash;
    public uint Actions => _balance.Actions;
    public uint VersusPoints => _balance.VersusPoints;
    public VirtualCurrencyBundle Balances => new(_balance);

    public uint ActionsCap { get; set; }

    public bool HasSufficientFunds(VirtualCurrencyBundle cost) =>
        Horseshoes >= cost.Horseshoes && Cash >= cost.Cash && Actions >= cost.Actions && VersusPoints >= cost.VersusPoints;

    /// <summary>Adds money to the balance. Action points are credited up to the cap only; a balance above it stays as it is.</summary>
    public void AddCurrency(VirtualCurrencyBundle addition)
    {
        uint present = Actions;
        var sum = _balance + addition;
        _balance = new VirtualCurrencyBundle(sum.Horseshoes, sum.Cash, Math.Min(sum.Actions, Math.Max(present, ActionsCap)), sum.VersusPoints);
        BroadcastBalanceChange(_balance, nameof(AddCurrency));
        if (Actions == ActionsCap) OnActionsCapped.Raise();
    }

    /// <summary>Shows what a quest or gift brings before the server has paid it. The reply to the claim ends that, with or without the money.</summary>
    public void CreditAhead(string claimId, VirtualCurrencyBundle money)
    {
        if (_creditedAhead.ContainsKey(claimId)) return;
        var before = _balance;
        AddCurrency(money);
        _creditedAhead[claimId] = _balance - before;
    }

    /// <summary>Takes back what was credited ahead for these claims, unless the server's own balance has replaced it.</summary>
    internal void EndCredits(IEnumerable<string> claimIds)
    {
        foreach (string id in claimIds)
            if (_creditedAhead.Remove(id, out var money)) DeductCurrency(money);
    }

    /// <summary>Takes money from the balance. The caller has made sure that it is there.</summary>
    public void DeductCurrency(VirtualCurrencyBundle reduction)
    {
        _balance -= reduction;
        BroadcastBalanceChange(_balance, nameof(DeductCurrency));
    }

    /// <summary>Takes money if there is enough. If not, and without an action for the failure, the player is offered to buy currency.</summary>
    public void TryDeductCurrency(VirtualCurrencyBundle reduction, Action? onSuccess = null, Action? onFail = null)
    {
        if (HasSufficientFunds(reduction))
        {
            DeductCurrency(reduction);
            onSuccess?.Invoke();
        }
        else if (onFail != null) onFail();
        else OnPurchaseAttemptFailed.Raise(reduction);
    }

    public void OnConfigurationUpdate(RuntimeConfiguration configuration)
    {
        ActionsCap = configuration.ActionsCap;
        BroadcastBalanceChange(_balance, nameof(OnConfigurationUpdate));
        if (Actions >= ActionsCap) OnActionsCapped.Raise();
    }

    private void OnGameStateUpdate(GameState? record)
    {
        if (record == null) return;
        _creditedAhead.Clear();
        _balance = new VirtualCurrencyBundle(record.HorseshoesBalance, record.CashBalance, record.ActionsBalance, record.VersusPointsBalance);
        BroadcastBalanceChange(_balance, nameof(OnGameStateUpdate));
        OnConfigurationUpdate(ConfigurationManager.RuntimeConfiguration);
        if (Actions >= ActionsCap) OnActionsCapped.Raise();
    }

    private void BroadcastBalanceChange(VirtualCurrencyBundle balance, string source)
    {
        Logger.Debug($"Broadcasting balance change from {source}: {balance}");
        OnVirtualCurrencyBalanceUpdate.Raise(balance);
    }
}
