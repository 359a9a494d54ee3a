using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>A test fixture: the game's own layers without a window and without a server. Popups are those that players see.</summary>
public abstract class InterfaceRun : PlayerTest
{
    protected InterfaceRun()
    {
        TestInterface.Use();
        BkLoc.Init();
        BkLoc.LoadLanguageAssets(BkLoc.Language.English);
        Layouts.Instantiate(Bootstrap.RootUILayout);
        UIManager.Instance.Init();
        Pass(0.5);
        TakeLog();
    }

    protected static UIManager Manager => UIManager.Instance;

    protected static void PressBack()
    {
        InputSystem.InjectKey(Key.Escape);
        do GameLoop.Frame(0.05);
        while (InputSystem.IsBusy);
    }

    protected static T Find<T>(string name) where T : class =>
        World.FindAll<Component>().First(component => component.Node.Name == name && component is T) as T ?? throw new KeyNotFoundException(name);
}
