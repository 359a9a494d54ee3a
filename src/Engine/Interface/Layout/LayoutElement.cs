namespace Klavern.Engine;

/// <summary>Tells the group above how large its node should be. A negative length leaves that answer to the node's content.</summary>
public sealed class LayoutElement : Component
{
    private float _minWidth = -1, _minHeight = -1, _preferredWidth = -1, _preferredHeight = -1, _flexibleWidth = -1, _flexibleHeight = -1;
    private bool _leaveOut;

    public float MinWidth { get => _minWidth; set => Set(ref _minWidth, value); }
    public float MinHeight { get => _minHeight; set => Set(ref _minHeight, value); }
    public float PreferredWidth { get => _preferredWidth; set => Set(ref _preferredWidth, value); }
    public float PreferredHeight { get => _preferredHeight; set => Set(ref _preferredHeight, value); }

    /// <summary>The share of the spare room that the node takes, beside its siblings' shares.</summary>
    public float FlexibleWidth { get => _flexibleWidth; set => Set(ref _flexibleWidth, value); }
    public float FlexibleHeight { get => _flexibleHeight; set => Set(ref _flexibleHeight, value); }

    /// <summary>The group above neither places nor counts this node.</summary>
    public bool LeaveOut { get => _leaveOut; set => Set(ref _leaveOut, value); }

    internal static bool LeavesOut(Node node) => node.GetComponent<LayoutElement>() is { LeaveOut: true };

    internal Extent Override(Extent wanted, Axis axis)
    {
        var (min, preferred, flexible) = axis == Axis.Horizontal
            ? (_minWidth, _preferredWidth, _flexibleWidth)
            : (_minHeight, _preferredHeight, _flexibleHeight);
        float least = min >= 0 ? min : preferred >= 0 ? Math.Min(wanted.Min, preferred) : wanted.Min;
        return new Extent(least, Math.Max(least, preferred >= 0 ? preferred : wanted.Preferred), flexible >= 0 ? flexible : wanted.Flexible);
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Node?.OnLayoutChanged();
    }
}
