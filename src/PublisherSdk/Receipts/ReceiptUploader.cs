/*
 * Posts one receipt as an encoded JSON body and reports the outcome through the callback, which
 * ReceiptCacheHandler uses to decide whether a receipt may leave its cache.
 */
namespace Klavern.PublisherSdk;

public enum ResultCode { Success = 1, Failed = 2 }

/// <summary>Sends a receipt to the publisher's collector. The purchase itself does not depend on it.</summary>
public static class ReceiptUploader
{
    public static void PostReceipt(string? transactionId, string? receiptPayload, Action<ResultCode> onComplete,
        bool isSubscription = false, string? trackingState = null)
    {
        var config = VantorelSDK.Instance.AppConfig;
        // Here the callback runs before the method returns, so callers must be ready for an
        // immediate answer.
        if (config?.Post(config.ReceiptCollector, "application/x-www-form-urlencoded") is not { } request)
        {
            onComplete(ResultCode.Failed);
            return;
        }
        // Missing values go out as empty strings, so the body has the same six keys in the same
        // order each time.
        request.Body = VtGZipUtil.EncodeString(VtJson.Write(new OrderedDictionary<string, string>
        {
            ["transaction"] = transactionId ?? "",
            ["receipt"] = receiptPayload ?? "",
            ["platform"] = "android",
            ["game"] = VtDeviceInfo.BundleId,
            ["type"] = isSubscription ? "subscription" : "",
            ["tracking_state"] = trackingState ?? "",
        }));
        request.OnCompleted = _ =>
        {
            // No response counts as a failure, just like an unsuccessful status.
            bool isDelivered = request.Response is { IsSuccess: true };
            if (isDelivered) VtLogger.Log($"Receipt for transaction ID {transactionId} posted");
            else VtLogger.LogWarning("Receipt upload failed:\n" + (request.ErrorText ?? request.Response!.ReasonPhrase));
            onComplete(isDelivered ? ResultCode.Success : ResultCode.Failed);
        };
        request.Send();
    }
}
