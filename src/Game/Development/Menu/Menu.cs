using Klavern.Engine;

namespace Klavern.Debugging;

/// <summary>A page of buttons: one column on an upright screen, three on a wide one. A button can lead to another page.</summary>
public sealed class Menu : MenuElement
{
    private const int Gap = 10, Columns = 3, RowHeight = 60;

    private readonly string _label;
    private readonly List<MenuElement> _menuElements = [];
    private readonly Button _backButton;
    private int _width, _height, _elementWidth;
    private bool _isVisible, _isLandscapeMode;
    private Menu? _activeSubMenu;

    public Menu(string label = "Debug HUD") : this(label, (int)Canvas.Size.X, (int)Canvas.Size.Y) { }

    public Menu(string label, int width, int height)
    {
        _label = label;
        _backButton = new Button("<<< Back", () => OnExit.Raise());
        ConfigureSize(0, 0, width - 2 * Gap, height - 2 * Gap);
    }

    /// <summary>Raised by the page's "back" button.</summary>
    public BkEvent OnExit { get; set; } = new();

    public int LandscapeButtonWidth { get; private set; }

    /// <summary>Twice as high on very dense screens.</summary>
    public int ButtonHeight => RowHeight * (int)BkUtils.MapRange(Canvas.Size.Y, 1136, 2560, 1, 2);

    public bool IsSubMenuActive => _activeSubMenu != null;

    public void AddButton(string label, Action onPress) => _menuElements.Add(BuildButton(label, onPress));

    public Menu WithButton(string label, Action onPress)
    {
        AddButton(label, onPress);
        return this;
    }

    public void AddMenu(Menu menu)
    {
        menu.ConfigureSize(0, 0, _width - 2 * Gap, _height - 2 * Gap);
        AddButton(menu._label, () => SetActiveSubMenu(menu));
    }

    public Menu WithMenu(Menu menu)
    {
        AddMenu(menu);
        return this;
    }

    public Button BuildButton(string label, Action onPress)
    {
        var button = new Button(label, onPress);
        Place(button, _menuElements.Count);
        return button;
    }

    public void SetActiveSubMenu(Menu menu)
    {
        menu.SetVisibility(_isVisible);
        menu.OnExit += ClearActiveSubMenu;
        _activeSubMenu = menu;
    }

    public void ClearActiveSubMenu()
    {
        if (_activeSubMenu != null) _activeSubMenu.OnExit -= ClearActiveSubMenu;
        _activeSubMenu = null;
    }

    /// <summary>Leaves the innermost page.</summary>
    public void NavigateToRootMenu()
    {
        var innermost = this;
        while (innermost._activeSubMenu is { } inner) innermost = inner;
        if (innermost != this) innermost.OnExit.Raise();
    }

    public void SetVisibility(bool isVisible)
    {
        _isVisible = isVisible;
        _backButton.SetVisibility(isVisible);
        foreach (var element in _menuElements) element.SetVisibility(isVisible);
    }

    /// <summary>A page always begins at the upper left: only its size counts.</summary>
    public void ConfigureSize(int x, int y, int width, int height)
    {
        (_width, _height, _elementWidth) = (width, height, width - 2 * Gap);
        _isLandscapeMode = width > height;
        LandscapeButtonWidth = (width - 4 * Gap) / Columns;
        _backButton.ConfigureSize(0, Gap, _elementWidth, ButtonHeight);
        for (int i = 0; i < _menuElements.Count; i++) Place(_menuElements[i], i);
    }

    public int GetElementXPos(int index) => _isLandscapeMode ? (LandscapeButtonWidth + Gap) * (index % Columns) : 0;

    /// <summary>A button's top edge. The first row holds the "back" button.</summary>
    public int GetElementYPos(int index) => ((_isLandscapeMode ? index / Columns : index) + 1) * (ButtonHeight + Gap) + Gap;

    public void Poll()
    {
        if (!_isVisible) return;
        ImmediateGui.BeginGroup(Gap, 2 * Gap);
        ImmediateGui.Box(0, 0, _width, _height, _label);
        if (_activeSubMenu != null) _activeSubMenu.Poll();
        else
        {
            ImmediateGui.BeginGroup(Gap, Gap);
            _backButton.Poll();
            foreach (var element in _menuElements) element.Poll();
            ImmediateGui.EndGroup();
        }
        ImmediateGui.EndGroup();
    }

    private void Place(MenuElement element, int index) => element.ConfigureSize(
        GetElementXPos(index), GetElementYPos(index), _isLandscapeMode ? LandscapeButtonWidth : _elementWidth, ButtonHeight);
}
