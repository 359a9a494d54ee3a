/*
 * Registers the device with the publisher while the SDK starts. RegisterDeviceRoutine waits for a
 * network, posts the data and lets Read judge the reply; Remember keeps the id that came with it.
 * InternalInitializeRoutine waits for _pendingRegistration to clear if no id is known yet. Each
 * way out of the routine therefore goes through EndRegistration, which clears the flag and raises
 * the event.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

public sealed partial class VantorelSDK
{
    private const double RetryInterval = 5;
    /// <summary>
    /// Compared with a count from zero after each wait: 1 is reached after two waits, 10 seconds,
    /// and 11 after twelve waits, 60 seconds.
    /// </summary>
    private const int RetriesBeforeStart = 1, RetriesBeforeEnd = 11;

    /// <summary>Raised once, whatever came of it: without a reply when the publisher could not be reached or understood.</summary>
    public static BkEvent<RegistrationResponse?> OnDeviceRegistrationComplete = new();

    /// <summary>
    /// Needs AppConfig, which Initialize has checked. The install key stands in as primary id when
    /// Gaid is empty.
    /// </summary>
    private void RegisterDevice() => StartRoutine(RegisterDeviceRoutine(new RegistrationData
    {
        Vtdid = Vtdid,
        PrimaryId = VtDeviceInfo.Gaid.Length > 0 ? VtDeviceInfo.Gaid : VtDeviceInfo.InstallKey,
        SecondaryId = VtDeviceInfo.AndroidId,
        DeviceName = VtDeviceInfo.DeviceName,
        DeviceModel = VtDeviceInfo.DeviceModel,
    }, AppConfig!));

    private IEnumerator<Wait?> RegisterDeviceRoutine(RegistrationData data, VantorelSDKConfig config)
    {
        for (int retry = 0; !Reachability.IsReachable; retry++)
        {
            VtLogger.LogWarning($"Device Registration internet connectivity failure, attempt {retry + 1}. Retrying device registration in 5 seconds...");
            yield return Wait.Seconds(RetryInterval);
            if (retry == RetriesBeforeEnd)
            {
                VtLogger.LogWarning("Device Registration connectivity timeout level 2 - stopping registration attempts completely");
                EndRegistration(null);
                yield break;
            }
            if (retry != RetriesBeforeStart) continue;
            VtLogger.LogWarning("Device Registration connectivity timeout level 1 - continuing init without registration info");
            // Lets the waiting start go on, while this loop keeps trying; the completion event is
            // still to come.
            _pendingRegistration = false;
        }
        if (config.Post(config.RegistrationEndpoint, "application/x-www-form-urlencoded") is not { } request)
        {
            VtLogger.LogError("The registration endpoint is no address");
            EndRegistration(null);
            yield break;
        }

        VtLogger.Log("Registering device with properties:\n" + KlavernJson.Write(data));
        // Taken after the wait for a network, so Duration covers the request alone.
        double start = Clock.UnscaledTime;
        request.Body = TransmitRegData.Wrap(data);
        yield return request.Send();
        // Read stores the id before EndRegistration clears the flag, so the start finds it when it
        // goes on.
        EndRegistration(Read(request, Clock.UnscaledTime - start));
    }

    private RegistrationResponse? Read(HttpRequest request, double duration)
    {
        // Must come first: Response is used below without a null check.
        if (request.ErrorText is { } error)
        {
            VtLogger.LogWarning("Registration failed:\n" + error);
            return null;
        }
        if (TransmitRegData.Unwrap<RegistrationResponse>(request.Response!.Text) is not { } reply)
        {
            VtLogger.LogWarning("Error decoding device registration response: " + request.Response.Text);
            return null;
        }
        VtLogger.Log("Registration JSON reponse:" + KlavernJson.Write(reply));
        // A reply without an id still reaches the subscribers, but nothing is remembered and
        // Duration stays unset.
        if (string.IsNullOrEmpty(reply.Vtdid))
        {
            VtLogger.LogWarning("Returned VTDID is empty");
            return reply;
        }
        Remember(reply.Vtdid, reply.TestDevice);
        if (!string.IsNullOrEmpty(reply.Message)) VtLogger.Log("Registration message: " + reply.Message);
        // An error beside a valid id is only logged; the id has been kept already.
        if (!string.IsNullOrEmpty(reply.Error)) VtLogger.Log("Registration error: " + reply.Error);
        return reply with { Duration = duration };
    }

    private void Remember(string vtdid, bool isTestDevice)
    {
        (_vtdid, _testDevice) = (vtdid, isTestDevice);
        VtLocalData.Vtdid = vtdid;
        // IsTestDevice is true if either the stored flag or the field is, so both must be written
        // for a false to count.
        VtLocalData.HasPersistedTestDeviceFlag = isTestDevice;
        SetPlayerCustomProperties(new Dictionary<string, string?>
        {
            [VtSystemNames.Prop_Device_Vtdid] = vtdid,
            [VtSystemNames.Prop_Device_Test_Device] = isTestDevice.ToString(),
        });
        // In sandbox mode the start shows an alert of its own.
        if (isTestDevice && !SandboxMode)
            NativeUtils.ShowNativeAlert(new DialogConfig("Test Device", "This device is currently registered as a test device on Vantorel's system", "Ok"));
    }

    private void EndRegistration(RegistrationResponse? reply)
    {
        // Cleared before the event, so handlers already see the registration as over. Initialize
        // also comes here, with null, when there is no configuration.
        _pendingRegistration = false;
        OnDeviceRegistrationComplete.Raise(reply);
    }
}
