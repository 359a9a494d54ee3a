/*
 * Fills one popup with rows of a name and a value: either the chance of each bucket, or the studs
 * with their grades. Both list methods hand their rows to ShowRows, which replaces the old rows,
 * opens the popup and then fits the sheet to them. Hide leaves the rows in place until the next
 * list clears them.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The popup that lies over a pack's page and lists its odds, or the studs that it can hold.</summary>
public sealed class GachaDetailsPopup : Component
{
    private const double SmallestChanceShown = 0.0001, OpenSeconds = 0.2;

    public Node Scrim = null!;
    public Node FullScreenButton = null!;
    public Node PopContainer = null!;
    public Text PopupTitle = null!;
    public ScrollView RowScroller = null!;
    public Node RowContainer = null!;
    /// <summary>A row with two texts: the name, then the value.</summary>
    public Template RowTemplate = null!;

    /// <summary>As tall as the layout says, until a list needs less.</summary>
    private float _tallest;

    public void ShowGachaPercentages(DisplayOffer offer) => ShowRows(BkLoc.T("gachaPopTitlePercentages"),
        GachaOdds.Of(GachaFetcher.GetRolls(offer)).Select(bucket => (BkLoc.T(bucket.BucketId).Text, Percent(bucket.Chance))));

    /// <summary>
    /// Studs that share a name give one row, with the grade of the first one found.
    /// </summary>
    public void ShowHorseList(DisplayOffer offer) => ShowRows(BkLoc.T("gachaPopTitleHorseList"),
        StudsIn(offer).DistinctBy(stud => stud.Name).OrderByDescending(stud => stud.LetterGrade.Value)
            .Select(stud => (stud.Name, stud.LetterGrade.CompoundLetter)));

    public void Show()
    {
        foreach (var part in (Node[])[Node, FullScreenButton, Scrim, PopContainer]) part.SetActive(true);
        UIManager.Instance.TutorialLock.Cover = PopContainer;
        BkUtils.SetLocalScale(PopContainer, 0);
        PopContainer.ScaleTo(1, OpenSeconds);
    }

    /// <summary>
    /// Unlike Show, this leaves Node itself as it is.
    /// </summary>
    public void Hide()
    {
        foreach (var part in (Node[])[FullScreenButton, Scrim, PopContainer]) part.SetActive(false);
    }

    /// <summary>
    /// Chances below 1 get two decimals. 0.00004 is written as "&lt; " and the text for 0.0001,
    /// that is 0.01 percent, so a tiny chance does not read as zero.
    /// </summary>
    internal static string Percent(double chance) => chance >= 1 ? chance.ToPercent() :
        (chance < SmallestChanceShown ? "< " : "") + Math.Max(chance, SmallestChanceShown).ToString("P2", BkLoc.Culture);

    /// <summary>
    /// Other kinds of award drop out at the first OfType; the second drops contracts whose horse
    /// was not found, since OfType skips null.
    /// </summary>
    private static IEnumerable<Horse> StudsIn(DisplayOffer offer) =>
        GachaFetcher.GetRolls(offer).SelectMany(GachaFetcher.GetBuckets).SelectMany(bucket => bucket.Contents)
            .Select(envelope => envelope.Award).OfType<BreedingContractAward>()
            .Select(right => HorseFinder.FindHorse(right.HorseId)).OfType<Horse>();

    private void ShowRows(string title, IEnumerable<(string Name, string Value)> rows)
    {
        PopupTitle.Value = title;
        BkUtils.DeleteChildren(RowContainer);
        foreach (var (name, value) in rows)
        {
            var labels = RowTemplate.Instantiate(RowContainer).GetComponentsInChildren<Text>(includeInactive: true).ToList();
            (labels[0].Value, labels[1].Value) = (name, value);
        }
        Show();
        FitToRows();
        RowScroller.ScrollToTop();
    }

    private void FitToRows()
    {
        var (sheet, list) = (PopContainer.Rect!, RowScroller.Node.Rect!);
        // Taken once, before the first resize. Read again later, it would let a short list lower
        // the limit for the longer lists after it.
        if (_tallest == 0) _tallest = sheet.Height;
        // The rows just added must be laid out before RowContainer's height is read.
        LayoutPass.RunPending();
        // Sheet minus list is the height of all that surrounds the rows. With a sheet of 800 and a
        // list of 600, rows of 250 give 450; rows of 900 would need 1100 and are held at the
        // tallest height, 800, where they scroll.
        sheet.Size = sheet.Size with { Y = Math.Min(_tallest, sheet.Height - list.Height + RowContainer.Rect!.Height) };
    }
}
