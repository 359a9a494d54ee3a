/*
 * Adds a text row to the scroll area for each message and slides the container between two
 * heights.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>A log panel that folds down to its handle.</summary>
public sealed class VtSDKDebugUI : Component
{
    private const float ShownY = 407;

    public Node Container = null!, Scroll = null!;
    public Template TextRow = null!;

    /// <summary>
    /// Starts true, so the first toggle folds the panel from 407 to 0.
    /// </summary>
    private bool _isShown = true;

    public void LogToUI(string message) => TextRow.Instantiate<Text>(Scroll).Value = "* " + message;
    public void Clear() => BkUtils.DeleteChildren(Scroll);

    public void OnButtonToggled()
    {
        _isShown = !_isShown;
        BkUtils.SetLocalPosY(Container, _isShown ? ShownY : 0);
    }
}
