/*
 * Deals a random number of cards and turns the stack by swipes. The order of _cards decides
 * everything: index 0 is in front, and Restack gives each card the position, scale, shade and
 * drawing order of its index. OnDrag moves cards directly with the pointer. OnEndDrag then either
 * restacks them or sends one card out, and the list is reordered only when that card's flight
 * ends.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A prototype that only the gallery shows: a swipe down puts the front card behind the others, a swipe up fetches it back.</summary>
public sealed class CardStack : Component, IDragTarget
{
    private const float ShortestSwipe = 3, LeavingTilt = 33, DarkestScrim = 0.45f;
    private const double FirstDelay = 0.01;

    private static readonly Vector2 Nudge = new(0.05f, 0.5f);

    public Template CardTemplate = null!;
    public int CardCount = 1;
    public float TransitionTime = 0.33f, ScaleFactor = 0.95f, StackOffset = 40, SwipeOutOffset = -900;

    /// <summary>The cards from front to back.</summary>
    private readonly List<StackableCard> _cards = [];
    /// <summary>
    /// Holds the latest step of the drag, not its whole length; its size and sign decide what the
    /// swipe does.
    /// </summary>
    private Vector2 _lastMovement;
    private bool _isCardLeaving;

    public StackableCard Current => _cards[0];
    /// <summary>
    /// Dragging is off while a card flies out, so a second swipe cannot start before the list has
    /// been reordered.
    /// </summary>
    public DragAxes DragAxes => _isCardLeaving ? DragAxes.None : DragAxes.Both;

    private StackableCard Previous => _cards[^1];

    public void OnBeginDrag(Pointer pointer) => _lastMovement = Vector2.Zero;

    public void OnDrag(Pointer pointer)
    {
        _lastMovement = pointer.Delta;
        // Below the starting point the front card follows the pointer. Otherwise the back card
        // does, and the front one gives way by a twentieth of the sideways and half of the
        // vertical movement.
        if (pointer.Position.Y < pointer.Start.Y) Move(Current, _lastMovement);
        else
        {
            Move(Previous, _lastMovement);
            Move(Current, _lastMovement * Nudge);
        }

        static void Move(StackableCard card, Vector2 way) => card.Node.LocalPosition += new Vector3(way, 0);
    }

    public void OnEndDrag(Pointer pointer)
    {
        // A long drag that ends almost at rest also counts as too short, and the cards go back to
        // their places.
        if (_lastMovement.Length() < ShortestSwipe) Restack();
        else if (_lastMovement.Y < 0) Leave(Current, SwipeOutOffset, toPlace: _cards.Count - 1, "FORWARD");
        else
        {
            // The front card was nudged during the drag and has to return. With a single card both
            // are the same, and Leave would kill these tweens at once.
            if (Current != Previous) Settle(Current, 0);
            Leave(Previous, -SwipeOutOffset, toPlace: 0, "BACKWARD");
        }
    }

    protected override void OnFirstFrame()
    {
        CardCount = SharedRandom.Range(1, 12);
        // More cards lie closer together: 2 cards give an offset of 60, 10 give 30, and 6, halfway
        // between, give 45.
        StackOffset = BkUtils.MapRange(CardCount, 2f, 10, 60, 30);
        Logger.Debug($"Cards: {CardCount}  Offset: {StackOffset}");
        for (int i = 0; i < CardCount; i++)
        {
            var card = CardTemplate.Instantiate<StackableCard>(Node);
            (card.Node.Name, card.Label.Value) = ("Card_" + i.ToDigits(), i.ToDigits());
            card.Off.Enabled = SharedRandom.Range(0, 2) == 0;
            (card.Node.LocalPosition, card.Node.LocalScale) = (PositionAt(i), new Vector3(ScaleAt(i)));
            card.Node.SetAsFirstSibling();
            _cards.Add(card);
        }
        CallAfter(FirstDelay, Restack);
    }

    private float ScaleAt(int place) => MathF.Pow(ScaleFactor, place);
    /// <summary>
    /// The step shrinks with the card's scale. With an offset of 40 and a factor of 0.95, place 2
    /// lies at 40 × 2 × 0.9025 = 72.2.
    /// </summary>
    private Vector3 PositionAt(int place) => new(0, StackOffset * place * ScaleAt(place), 0);

    private void Leave(StackableCard card, float height, int toPlace, string direction)
    {
        _isCardLeaving = true;
        // A settling tween still running would pull against the flight.
        card.Node.KillTweens();
        card.Node.RotateTo(new Vector3(0, 0, _lastMovement.X > 0 ? -LeavingTilt : LeavingTilt), TransitionTime);
        card.Node.MoveYTo(height, TransitionTime).OnEnd(() =>
        {
            _isCardLeaving = false;
            // Removed before it is inserted, so the place counts in the shorter list: of 5 cards,
            // place 4 is then the very end.
            _cards.Remove(card);
            _cards.Insert(toPlace, card);
            Logger.Debug(direction);
            Restack();
        });
    }

    private void Restack()
    {
        foreach (var (place, card) in _cards.Index())
        {
            // Going from front to back, each card is put beneath those before it, so the front
            // card is drawn last and on top.
            card.Node.SetAsFirstSibling();
            Settle(card, place);
        }
    }

    private void Settle(StackableCard card, int place)
    {
        card.Node.KillTweens();
        card.Node.MoveTo(PositionAt(place), TransitionTime);
        card.Node.ScaleTo(ScaleAt(place), TransitionTime);
        card.Node.RotateTo(Vector3.Zero, TransitionTime);
        // The front card is clear and the others darken towards the back: of 5 cards, place 1 gets
        // 0.45 × 2 / 5 = 0.18 and place 4 the full 0.45.
        card.Scrim.AlphaTo(place == 0 ? 0 : DarkestScrim * (place + 1) / CardCount, TransitionTime);
    }
}
