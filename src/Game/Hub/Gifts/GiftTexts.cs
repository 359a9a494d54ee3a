namespace Klavern;

public static class GiftTexts
{
    extension(Gift gift)
    {
        /// <summary>The gift's title with its count.</summary>
        public string LocalizedTitle =>
            string.IsNullOrEmpty(gift.Title) ? "" : BkLoc.T(gift.Title, new BkLocHash("countDisplay", gift.Count?.ToGrouped() ?? ""));

        /// <summary>The count to show below the picture: none where the title tells it.</summary>
        public int? CountBeside(string title) =>
            gift.Count is { } count && title.Contains(BkLoc.InOwnDigits(count.ToGrouped())) ? null : gift.Count;
    }
}
