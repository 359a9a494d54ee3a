using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>
/// The inbox: the gifts that wait for the player. Claimed ones leave the inbox at once and are sent together later. They come back only when the
/// server has not paid them.
/// </summary>
public sealed class UserInbox
{
    /// <summary>Raised when the server has handed out the claimed gifts.</summary>
    public static BkEvent OnClaimingCompleted = new();

    private const string NewGiftsPreference = "NewGifts";

    private readonly List<Gift> _claimedGifts = [];
    private readonly HashSet<string?> _seenGifts = [];
    /// <summary>As the server has sent them, with those that are claimed here.</summary>
    private List<Gift> _gifts = [];
    private List<Gift> _newGifts = [];
    private bool _isClaiming;

    public UserInbox() => ServerCache.OnInboxUpdate += OnInboxUpdate;

    public List<Gift> UnclaimedGifts => WithoutClaimed(_gifts);

    /// <summary>
    /// Whether there are gifts that the player has not seen. They stay new until then, whatever else the server sends, and across starts: the server
    /// calls a gift new only in the session that brought it.
    /// </summary>
    public bool HasNewGifts => _newGifts.Count > 0;

    /// <summary>The day last collected of each daily bonus collection, from 1. Null until the server has spoken of it.</summary>
    public OrderedDictionary<string, int>? CollectionProgresses { get; private set; }

    /// <summary>The daily bonus collections from which the new gifts came.</summary>
    public List<string> GetNewGiftSources() => [.. _newGifts.Select(gift => DailyBonusHelper.SplitID(gift.GlobalGiftID)[0]).Distinct()];

    /// <summary>Marks a gift as seen.</summary>
    public void RemoveFromNewGifts(string globalGiftId)
    {
        int index = _newGifts.FindIndex(gift => gift.GlobalGiftID == globalGiftId);
        if (index < 0) return;
        _seenGifts.Add(_newGifts[index].PlayerGiftID);
        _newGifts.RemoveAt(index);
        KeepNewGifts();
    }

    /// <summary>
    /// Marks the gifts in the inbox as seen, as the player has looked into it. What a popup of its own can reveal stays new until that has shown it.
    /// </summary>
    public void RemoveFromNewGifts()
    {
        foreach (var gift in _newGifts.FindAll(gift => !HasPopup(gift))) RemoveFromNewGifts(gift.GlobalGiftID);
    }

    public List<Gift> GetGiftsBySource(GiftSourceTypes type, IReadOnlyDictionary<string, string?>? filters = null, bool newOnly = false) =>
        (newOnly ? _newGifts : UnclaimedGifts).FindAll(gift => gift.Source?.Type == type && (filters == null || gift.Source.HasTags(filters)));

    /// <summary>Takes the gift out of the inbox; the caller credits what can be seen at once.</summary>
    /// <exception cref="KeyNotFoundException">The gift is not in the inbox.</exception>
    public void Claim(Gift gift)
    {
        if (!UnclaimedGifts.Exists(other => other.PlayerGiftID == gift.PlayerGiftID))
            throw new KeyNotFoundException($"{gift.GlobalGiftID} has already been claimed, or never existed in the first place.");
        _claimedGifts.Add(gift);
    }

    /// <summary>
    /// Sends the claimed gifts. After a failure, of which the player is told, they wait in the inbox again: a claim that comes twice pays once.
    /// </summary>
    public void CompleteClaiming()
    {
        if (_claimedGifts.Count == 0 || _isClaiming) return;
        _isClaiming = true;
        List<Gift> sent = [.. _claimedGifts];
        Game.ClaimGifts(sent, () =>
        {
            EndClaiming();
            OnClaimingCompleted.Raise();
        }, (_, _) =>
        {
            EndClaiming();
            return false;
        });

        void EndClaiming()
        {
            _isClaiming = false;
            _claimedGifts.RemoveAll(sent.Contains);
        }
    }

    private void OnInboxUpdate(Inbox? record)
    {
        if (record == null) return;
        CollectionProgresses = record.CollectionProgresses;
        _gifts = record.UnclaimedGifts ?? [];
        string?[] known = Preferences.GetText(NewGiftsPreference).Split(',');
        _newGifts =
        [
            .. UnclaimedGifts.Where(gift => known.Contains(gift.PlayerGiftID))
                .UnionBy(WithoutClaimed(record.NewGifts).Where(gift => !_seenGifts.Contains(gift.PlayerGiftID)), gift => gift.PlayerGiftID),
        ];
        KeepNewGifts();
        AnalyticsReporter.ReportDailyBonusEarned(
            _newGifts.FindAll(gift => DailyBonusHelper.IsDailyBonusGift(gift.GlobalGiftID) && !known.Contains(gift.PlayerGiftID)));
    }

    private void KeepNewGifts() => Preferences.SetText(NewGiftsPreference, string.Join(',', _newGifts.Select(gift => gift.PlayerGiftID)));

    private static bool HasPopup(Gift gift) => gift.Source?.Type switch
    {
        GiftSourceTypes.DailyBonus =>
            DailyBonusHelper.GetActiveDailyBonusCollections().Exists(each => each.ID == DailyBonusHelper.SplitID(gift.GlobalGiftID)[0]),
        GiftSourceTypes.ThresholdRewards => gift.Source.HasTags(new Dictionary<string, string?> { ["seasonNumber"] = TimeKeeper.GetPeriodNumber().ToDigits() }),
        _ => false,
    };

    private List<Gift> WithoutClaimed(List<Gift>? gifts) =>
        (gifts ?? []).FindAll(gift => !_claimedGifts.Exists(claimed => claimed.PlayerGiftID == gift.PlayerGiftID));
}
