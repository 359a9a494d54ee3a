using Klavern.Engine;

namespace Klavern;

/// <summary>The popup for an online race that asks for a higher level than the player has.</summary>
public sealed class PopupLevelTooLow : UIPopupBase
{
    private const string LevelKey = "levelRequired";

    public Node DiamondObject = null!;
    public Text BodyText = null!;

    public static void Open(uint levelRequired) => PopupLoader.LoadPopup(Popups.PopupLevelTooLow, new ScreenParams { [LevelKey] = levelRequired });

    protected override void PopupStart()
    {
        DiamondObject.SetActive(false);
        if (GetScreenParam<uint?>(LevelKey) is { } level)
            BodyText.Value = BkLoc.T("level-too-low-body", new BkLocHash("level", level.ToDigits()));
        CallAfter(0.5, () =>
        {
            DiamondObject.SetActive(true);
            BkUtils.PunchScale(DiamondObject);
        });
    }
}
