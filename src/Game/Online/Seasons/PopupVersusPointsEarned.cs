using System.Numerics;
using Klavern.Engine;
using Klavern.Model;
using static Klavern.DooberManager;

namespace Klavern;

/// <summary>The popup after an online race: its winnings count up, and the season's awards that they have reached are unwrapped.</summary>
public sealed class PopupVersusPointsEarned : UIPopupBase
{
    private const string SeasonKey = "season_number";

    private sealed record Currency(string Key, DOOBER_TYPE Kind, VirtualCurrencyBundle One, Func<VirtualCurrencyBundle, uint> AmountIn);

    /// <summary>The currencies in the order of their worth: the popup counts up the first that was won.</summary>
    private static Currency[] Currencies =>
    [
        new("horseshoes", DOOBER_TYPE.HORSESHOES, new Horseshoes(1), won => won.Horseshoes),
        new("versus_points", DOOBER_TYPE.VS, new VersusPoints(1), won => won.VersusPoints),
        new("cash", DOOBER_TYPE.CASH, new Cash(1), won => won.Cash),
        new("actions", DOOBER_TYPE.ACTIONS, new Actions(1), won => won.Actions),
    ];

    public Text SeasonNumber = null!;
    public Image ItemIcon = null!;
    public Text CountupText = null!;
    /// <summary>The player's place in the running season: of no use to whoever sees the race after its season's end.</summary>
    public Node StandingArea = null!;
    public Node AwardArea = null!;
    public Node AwardParent = null!;
    public Template AwardTemplate = null!;

    /// <summary>Nobody is stopped to be told that he has won nothing.</summary>
    public static void Open(uint seasonNumber, VirtualCurrencyBundle winnings)
    {
        var parameters = new ScreenParams { [SeasonKey] = seasonNumber };
        if (Array.Find(Currencies, currency => currency.AmountIn(winnings) > 0) is { } won) parameters[won.Key] = won.AmountIn(winnings);
        else if (NewAwardsOf(seasonNumber).Count == 0) return;
        PopupLoader.LoadPopup(Popups.PopupVsPointsEarned, parameters);
    }

    protected override void PopupStart()
    {
        uint season = GetScreenParam<uint>(SeasonKey);
        SeasonNumber.Value = SeasonTexts.Name(season);
        CountupText.Value = "0";
        StandingArea.SetActive(season == TimeKeeper.GetPeriodNumber());
        var won = Array.Find(Currencies, currency => HasScreenParam(currency.Key));
        if (won != null) ItemIcon.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(won.One);
        CallAfter(2, () => CountUp(won?.Kind ?? DOOBER_TYPE.VS, won == null ? 0 : GetScreenParam<uint>(won.Key)));
        RevealNewAwards(season);
    }

    private void CountUp(DOOBER_TYPE kind, uint amount)
    {
        ItemIcon.Node.Punch(new Vector3(0.5f), 1);
        UIManager.Instance.AnimateText(CountupText, 0, amount, delay: 0.5);
        DooberManager.Instance.SpawnDoobers(kind, (int)amount, ItemIcon.Node.Position);
    }

    /// <summary>Shows the season rewards just reached. Each is shown once, and stays in the inbox to be claimed.</summary>
    private void RevealNewAwards(uint season)
    {
        var awards = NewAwardsOf(season);
        AwardArea.SetActive(awards.Count > 0);
        foreach (var (i, gift) in awards.Index())
        {
            AwardTemplate.Instantiate<RewardRevealer>(AwardParent).SetData(gift, i);
            User.Inbox.RemoveFromNewGifts(gift.GlobalGiftID);
        }
    }

    private static List<Gift> NewAwardsOf(uint season) => User.Inbox.GetGiftsBySource(
        GiftSourceTypes.ThresholdRewards, new Dictionary<string, string?> { ["seasonNumber"] = season.ToDigits() }, newOnly: true);
}
