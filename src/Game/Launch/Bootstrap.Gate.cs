using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>The session starts when five things are ready, in whatever order they come.</summary>
public sealed partial class Bootstrap
{
    private const int ContentConnections = 4;

    /// <summary>The five things that must be ready. The splash screen shows a light for each, by these numbers.</summary>
    private enum StartInput
    {
        ActiveVersionChecked, AWSCredentialsEstablished, CdnConnectionEstablished, ServiceConnectionEstablished, VtsdkDeviceRegisterationComplete,
    }

    /// <summary>The start's inputs (<see cref="StartInput"/>) by number, and whether each is ready.</summary>
    public static BkEvent<Dictionary<int, bool>> OnServerGateChange = new();

    private readonly HashSet<StartInput> _ready = [];
    private AndGate _selectServerEnvironmentGate = null!;

    private void CloseGate()
    {
        _selectServerEnvironmentGate = new AndGate(SelectServerEnvironment);
        foreach (var input in Enum.GetValues<StartInput>()) _selectServerEnvironmentGate.SetInput(input.ToString(), false);
    }

    private void Open(StartInput input)
    {
        _ready.Add(input);
        OnServerGateChange.Raise(Enum.GetValues<StartInput>().ToDictionary(each => (int)each, _ready.Contains));
        _selectServerEnvironmentGate.SetInput(input.ToString(), true);
    }

    private void EstablishRemoteConnections()
    {
        var environment = RemoteEnvironmentManager.CurrentEnvironment;
        new WebApiConnectionWarmer($"{environment.ServerScheme}://{environment.ServerAddress}{environment.BaseServicesUrl}", 1)
            .Warm(() => Open(StartInput.ServiceConnectionEstablished));
        if (string.IsNullOrWhiteSpace(environment.AssetServer)) Open(StartInput.CdnConnectionEstablished);
        else new WebApiConnectionWarmer($"{environment.ServerScheme}://{environment.AssetServer}/index.html", ContentConnections)
            .Warm(() => Open(StartInput.CdnConnectionEstablished));
    }

    /// <summary>
    /// Runs when the gate opens. Test devices choose their server here, once a run; all others go on at once. A later sign-in needs all inputs anew.
    /// </summary>
    private void SelectServerEnvironment()
    {
        _selectServerEnvironmentGate.Reset();
        if (!VantorelSDK.Instance.IsTestDevice)
        {
            InitializeSession();
            return;
        }
        PopupLoader.LoadGenericPop("environment-select-title", "environment-select-message",
        [
            BuildEnvSelectButton("environment-select-qa", "qa", "qa"),
            BuildEnvSelectButton("environment-select-prerelease", "stage", "prod"),
            BuildEnvSelectButton("environment-select-live", "prod", "prod"),
            BuildEnvSelectButton("environment-select-sandbox", "sandbox", "sandbox"),
        ], hideCloseButton: true);
    }

    /// <summary>
    /// A button that chooses an environment. When its choice must be stored first, it counts from the next start on. An asterisk marks those that are not
    /// stored now.
    /// </summary>
    private PopupButtonData BuildEnvSelectButton(LocalizationKey label, string desiredEnv, string envToSave)
    {
        string stored = Preferences.GetText(RemoteEnvironmentManager.ServerEnvironment);
        string text = BkLoc.T(label);
        return new PopupButtonData(new LocalizedString(stored == desiredEnv ? text : "* " + text), () =>
        {
            if (stored != envToSave)
            {
                Preferences.SetText(RemoteEnvironmentManager.ServerEnvironment, envToSave);
                PopupLoader.LoadNonDismissableMessagePopup("OKAY", "You must restart in order to activate your environment selection.");
                return;
            }
            RemoteEnvironmentManager.OverrideEnvironment(desiredEnv);
            InitializeSession();
        }, ShouldClosePopup: true);
    }
}
