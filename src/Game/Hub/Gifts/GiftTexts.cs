namespace Klavern;

public static class GiftTexts
{
    extension(Gift gift)
    {
        /// <summary>With its count filled in.</summary>
        public string LocalizedTitle =>
            string.IsNullOrEmpty(gift.Title) ? "" : BkLoc.T(gift.Title, new BkLocHash("countDisplay", gift.Count?.ToDigits() ?? ""));
    }
}
