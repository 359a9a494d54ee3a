namespace Klavern.Model;

/// <summary>Why a purchase was refused.</summary>
public static class PurchaseErrorMessages
{
    public const string OfferIDNotFound = "OfferIDNotFound";
    public const string PurchaseCapped = "PurchaseCapped";
    public const string CouldNotAfford = "CouldNotAfford";
    public const string NoReceiptData = "NoReceiptData";
    public const string BadAwardType = "BadAwardType";
}
