using Klavern.Engine;

namespace Klavern;

/// <summary>The interface's layers with the barest views, for runs without a window.</summary>
internal static class TestInterface
{
    private const string Root = """
        <Node is="UIManager" at="fill" SafeArea="@LayerBackground">
          <Node name="LayerBackground" at="fill"/>
          <RawImage name="GameRenderTexture" at="fill"/>
          <Node name="StaticBackground" is="CanvasGroup" at="fill"/>
          <Node name="LayerScreen" at="fill"/>
          <Node name="LayerOverlay" at="fill"/>
          <Node name="LayerPopup" at="fill"/>
          <Node name="LayerLoading" at="fill"/>
          <Node name="LayerPopupImmediate" at="fill"/>
          <Node name="LayerDoobers" at="fill"/>
          <Node name="LayerToaster" at="fill"/>
          <Node name="LayerTutorialLock" at="fill"/>
          <Node name="LayerIAPConfirmation" at="fill"/>
          <Node name="InputLockScreenAndOverlay" at="fill"/>
          <Node name="InputLockPopups" at="fill"/>
          <Image name="Scrim" at="fill"/>
          <Node name="LayerNetworkFeedback" at="fill"/>
          <Node name="NetworkFeedback" is="NetworkFeedbackScreen" at="fill">
            <Image name="Scrim" at="fill"/>
            <Image name="WifiIndicator"/>
            <Node name="Spinner"/>
            <Text name="ScrimMessage"/>
          </Node>
        </Node>
        """;

    private const string View = """<Node is="TestView" at="fill"/>""";
    private const string Popup = """
        <Node is="PopupGeneric" at="fill"><Text name="Title"/><Text name="Body"/><Text name="DebugMessage"/><Node name="ButtonMount"/></Node>
        """;

    public static void Use()
    {
        Add(Bootstrap.RootUILayout, Root);
        Add("Prefabs/UIScreens/ToasterScreen", """<Node is="ToasterScreen" at="fill"/>""");
        Add("Prefabs/UIScreens/Screen_Loading", """<Node is="LoadingScreenScript" at="fill"/>""");
        Add("Prefabs/UIScreens/Screen_TutorialLock", """<Node is="TutorialLockScreen" at="fill"/>""");
        foreach (var screen in (Screens[])[Screens.Screen_Splash, Screens.Screen_Login, Screens.Screen_AgeSelect, Screens.Screen_TeamColors, Screens.Screen_RaceHorses, Screens.HUD])
            Add("Prefabs/UIScreens/" + screen, View);
        Add("Prefabs/UIPopups/PopupGeneric", Popup);
        Add("Prefabs/UIPopups/PopupWithImage", Popup);
        Add("Prefabs/Components/PopUpButton", """<Button is="PopupButton" ButtonComponent="@PopUpButton" name="PopUpButton"><Text name="ButtonLabel"/></Button>""");
    }

    private static void Add(string path, string xml) => Assets.Add(path, () => LayoutFile.Parse(xml, path));
}

public sealed class TestView : UIScreenBase
{
    protected override void ScreenStart() { }
}
