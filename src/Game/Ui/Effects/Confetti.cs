using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Confetti in the stable's colours and gold, falling through its rectangle for as long as it shows.</summary>
public sealed class Confetti : Component
{
    private const float Beyond = 30, Sway = 36;

    public Template Piece = null!;
    public int Count = 40;

    protected override void OnFirstFrame()
    {
        var silks = User.Game.Colors;
        Color[] colors =
            [SilkStripes.Cloth(silks.BaseColor), SilkStripes.Cloth(silks.CrestColor), SilkStripes.Cloth(silks.TrimColor), Theme.Current.Color("accent-light")];
        for (int i = 0; i < Count; i++)
        {
            var piece = Piece.Instantiate<Graphic>(Node);
            piece.Color = colors[i % colors.Length];
            Drop(piece.Node, delay: SharedRandom.Range(0f, 3f));
        }
    }

    private void Drop(Node piece, float delay)
    {
        var (min, max) = (Rect.LocalMin, Rect.LocalMax);
        float x = SharedRandom.Range(min.X, max.X), swings = SharedRandom.Range(8f, 18f), spin = SharedRandom.Range(-720f, 720f);
        Fall(0);
        Tweens.Start(piece, SharedRandom.Range(2.6f, 4.4f), () => Fall).Ease(Ease.Linear).After(delay).OnEnd(() => Drop(piece, delay: 0));

        void Fall(float share)
        {
            piece.LocalPosition = new Vector3(x + Sway * MathF.Sin(share * swings), float.Lerp(max.Y + Beyond, min.Y - Beyond, share), 0);
            piece.LocalEulerAngles = new Vector3(0, 0, share * spin);
            piece.LocalScale = new Vector3(1, 0.6f + 0.4f * MathF.Cos(share * swings * 3), 1);
        }
    }
}
