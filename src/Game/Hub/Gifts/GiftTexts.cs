namespace Klavern;

public static class GiftTexts
{
    extension(Gift gift)
    {
        /// <summary>The gift's title with its count.</summary>
        public string LocalizedTitle =>
            string.IsNullOrEmpty(gift.Title) ? "" : BkLoc.T(gift.Title, new BkLocHash("countDisplay", gift.Count?.ToDigits() ?? ""));
    }
}
