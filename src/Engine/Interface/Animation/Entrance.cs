namespace Klavern.Engine;

/// <summary>
/// The entrance animations of rows and rewards: <c>Entrance.OfRow(row.Node, index)</c>. Only a row's picture moves, so the column around it is no
/// hindrance.
/// </summary>
public sealed class Entrance : PaintScope
{
    /// <summary>Rows further down are out of sight and must not keep the list waiting.</summary>
    private const int LastDelayedRow = 10;

    private float _progress, _way;

    /// <summary>Fades in and rises, a little later than the row above.</summary>
    public static Tween OfRow(Node row, int index)
    {
        var entrance = row.AddComponent<Entrance>();
        entrance._way = Theme.Current.Number("motion.list-row.move-y");
        return Tweens.Start(entrance, Motion.ListRow.Seconds, () => entrance.Show).Ease(Motion.ListRow.Ease).On(TweenClock.Unscaled)
            .After(Math.Min(index, LastDelayedRow) * Theme.Current.Number("motion.list-row.delay-each")).OnEnd(entrance.Destroy);
    }

    protected internal override void Begin(Painter painter)
    {
        painter.PushAlpha(_progress);
        painter.Lift(-_way * (1 - _progress));
    }

    protected internal override void End(Painter painter)
    {
        painter.Lift(_way * (1 - _progress));
        painter.PopAlpha();
    }

    private void Show(float progress)
    {
        _progress = progress;
        Canvas.Invalidate();
    }
}
