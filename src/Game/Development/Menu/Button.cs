using Klavern.Engine;

namespace Klavern.Debugging;

public sealed class Button(string label, Action onPress) : MenuElement
{
    private int _xPos, _yPos, _width, _height;
    private bool _isVisible;

    public Button(int x, int y, int width, int height, string label, Action onPress) : this(label, onPress) =>
        ConfigureSize(x, y, width, height);

    public void ConfigureSize(int x, int y, int width, int height) => (_xPos, _yPos, _width, _height) = (x, y, width, height);
    public void SetVisibility(bool isVisible) => _isVisible = isVisible;

    public void Poll()
    {
        if (_isVisible && ImmediateGui.Button(_xPos, _yPos, _width, _height, label)) onPress();
    }
}
