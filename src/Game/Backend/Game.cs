/*
 * Gathers the player's requests as static methods with one calling shape: the arguments first,
 * then a callback for success and, with one exception, one for failure. A request returns nothing
 * itself; a result such as an id or a table of amounts has its place in the success callback's
 * parameter. As written, the method bodies are empty, so a call returns at once, changes no state
 * and invokes neither callback. The class is static, so callers need no instance, and
 * OnAdvanceMonth is shared by the whole program.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Everything the player can ask the server for. On success the state has been taken over before the caller hears of
/// it. On failure the caller's own handler runs; without one the player sees a popup that offers to try again.
/// </summary>
public static partial class Game
{
    /// <summary>A month has passed, and the stable shows it already.</summary>
    public static BkEvent OnAdvanceMonth = new();

    /// <summary>
    /// Neither callback has a default here, so a caller must pass both, even if as null.
    /// </summary>
    public static void InitializeSession(Dictionary<string, string> demographics, Action? onSuccess, Action? onFailure) { }
    public static void SetDemographics(Dictionary<string, string> demographics, Action? onSuccess = null, Action? onFailure = null) { }
    public static void SetOnlineProfile(string stableName, string profilePicURL, string flagCode, Action? onSuccess = null, Action? onFailure = null) { }
    public static void DeleteUserData(Action? onSuccess = null, Action? onFailure = null) { }
    public static void AdvanceMonth(Action? onSuccess = null, Action? onFailure = null) { }
    public static void DebugTrain(string horseId, string surface, string comp, string exertion, Action? onSuccess = null, Action? onFailure = null) { }
    public static void Feed(string horseId, string foodInventoryId, Action? onSuccess = null, Action? onFailure = null) { }
    public static void Rejuvenate(string horseId, string rejuvenationInventoryId, Action? onSuccess = null, Action? onFailure = null) { }
    public static void MoveHorseToStable(string horseId, Action? onSuccess = null, Action? onFailure = null) { }
    public static void RetireHorse(string horseId, Action? onSuccess = null, Action? onFailure = null) { }
    public static void SellHorse(string horseId, Action? onSuccess = null, Action? onFailure = null) { }
    /// <summary>
    /// The success callback takes a string, so a lambda without parameters does not compile here.
    /// </summary>
    public static void BreedHorses(string userHorseId, string breedingContractBinId, Action<string>? onSuccess = null, Action? onFailure = null) { }
    public static void CompleteTutorialSteps(string step, Action? onSuccess = null, Action? onFailure = null) { }
    /// <summary>
    /// The type of the first argument picks the overload: a List&lt;string&gt; lands here, a single
    /// string above. A string array fits neither, and a bare null is ambiguous.
    /// </summary>
    public static void CompleteTutorialSteps(List<string> steps, Action? onSuccess = null, Action? onFailure = null) { }
    public static void UseActionRefill(string itemID, Action? onSuccess = null, Action? onFailure = null) { }
    /// <summary>
    /// The amounts handed to the callback are unsigned and the dictionary is read-only, so a
    /// decrease cannot be expressed as a negative number.
    /// </summary>
    public static void VCPurchase(string offerId, Action<IReadOnlyDictionary<string, uint>>? onSuccess = null, Action? onFailure = null) { }
    public static void IAPPurchase(string offerID, string receipt, Action<IReadOnlyDictionary<string, uint>>? onSuccess = null, Action? onFailure = null) { }
    public static void ClaimGifts(IReadOnlyList<Gift> gifts, Action? onSuccess = null, Action? onFailure = null) { }
    /// <summary>
    /// The string given on success may be null, so a handler must check it before use.
    /// </summary>
    public static void RevealPhenotype(string horseID, string offerID, Action<string?>? onSuccess = null, Action? onFailure = null) { }
    public static void ClaimQuestRewards(IReadOnlyList<string> questIdList, Action? onSuccess = null, Action? onFailure = null) { }
    public static void UpdateQuests(Action? onSuccess = null, Action? onFailure = null) { }
    public static void UpdateInbox(Action? onSuccess = null, Action? onFailure = null) { }
    public static void AddGiftToInbox(Action? onSuccess = null, Action? onFailure = null) { }
    public static void RefreshShard(string lobbyID, Action? onSuccess = null, Action? onFailure = null) { }
    public static void RefreshOnlineState(Action? onSuccess = null, Action? onFailure = null) { }
    /// <summary>
    /// Without a failure parameter, a caller has no way to be told of a failure through this
    /// method.
    /// </summary>
    public static void RefreshOnlineStateSilently(Action? onSuccess = null) { }
    public static void GetOnlinePlayerDetails(uint seasonNumber, string userToken, Action<string>? onSuccess = null, Action? onFailure = null) { }
    /// <summary>
    /// The amount is unsigned: a negative constant does not compile, while zero is accepted by the
    /// type.
    /// </summary>
    public static void SellBreedingRights(string breedingContractBinId, uint amount, Action? onSuccess = null, Action? onFailure = null) { }
    /// <summary>The stud's own id, since no entry of the inventory is left.</summary>
    public static void RenewBreedingRight(string studId, Action? onSuccess = null, Action? onFailure = null) { }
    public static void GetSeasonStats(Action? onSuccess = null, Action? onFailure = null) { }
}
