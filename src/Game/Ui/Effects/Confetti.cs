using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Confetti in the stable's colours and gold, for as long as it shows. It falls through its rectangle; from one that is as wide as the canvas, through the
/// whole window.
/// </summary>
public sealed class Confetti : Component
{
    private const float Beyond = 30, Sway = 36;

    public Template Piece = null!;

    /// <summary>How many pieces fall across the width of the canvas.</summary>
    public int Count = 40;

    private (float Left, float Right) Width => Rect.Width < Canvas.Size.X - 1
        ? (Rect.LocalMin.X, Rect.LocalMax.X)
        : (MathF.Min(Rect.LocalMin.X, Canvas.FreeRoom.Left), MathF.Max(Rect.LocalMax.X, Canvas.FreeRoom.Right));

    protected override void OnFirstFrame()
    {
        var silks = User.Game.Colors;
        Color[] colors =
            [SilkStripes.Cloth(silks.BaseColor), SilkStripes.Cloth(silks.CrestColor), SilkStripes.Cloth(silks.TrimColor), Theme.Current.Color("accent-light")];
        int count = (int)(Count * (Width.Right - Width.Left) / Rect.Width);
        for (int i = 0; i < count; i++)
        {
            var piece = Piece.Instantiate<Graphic>(Node);
            piece.Color = colors[i % colors.Length];
            Drop(piece.Node, delay: SharedRandom.Range(0f, 3f));
        }
    }

    private void Drop(Node piece, float delay)
    {
        var (left, right) = Width;
        var (bottom, top) = (Rect.LocalMin.Y - Beyond, Rect.LocalMax.Y + Beyond);
        float x = SharedRandom.Range(left, right), swings = SharedRandom.Range(8f, 18f), spin = SharedRandom.Range(-720f, 720f);
        Fall(0);
        Tweens.Start(piece, SharedRandom.Range(2.6f, 4.4f), () => Fall).Ease(Ease.Linear).After(delay).OnEnd(() => Drop(piece, delay: 0));

        void Fall(float share)
        {
            piece.LocalPosition = new Vector3(x + Sway * MathF.Sin(share * swings), float.Lerp(top, bottom, share), 0);
            piece.LocalEulerAngles = new Vector3(0, 0, share * spin);
            piece.LocalScale = new Vector3(1, 0.6f + 0.4f * MathF.Cos(share * swings * 3), 1);
        }
    }
}
