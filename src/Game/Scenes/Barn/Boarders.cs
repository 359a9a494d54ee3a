using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Horses that belong to nobody in the game: some look out of stalls that the player does not use, others are out at grass.
/// They are only seen from afar, so their coats are one colour instead of a painting.
/// </summary>
public sealed class Boarders : Component
{
    private static readonly Coat
        Chestnut = new(new Color(0.50f, 0.27f, 0.15f), new Color(0.36f, 0.19f, 0.10f)),
        Black = new(new Color(0.15f, 0.12f, 0.11f), new Color(0.08f, 0.07f, 0.07f)),
        Grey = new(new Color(0.70f, 0.69f, 0.68f), new Color(0.42f, 0.42f, 0.43f)),
        Golden = new(new Color(0.60f, 0.36f, 0.22f), new Color(0.72f, 0.60f, 0.48f));

    /// <summary>The horses in stalls, none of them behind the rider of the close-up.</summary>
    private static readonly (int Stall, Coat Coat)[] InStalls = [(1, Grey), (2, Chestnut), (7, Golden), (9, Black)];

    /// <summary>The horses in the meadow beyond, where none of them stands behind one of the player's.</summary>
    private static readonly (Vector3 Place, float Heading, Coat Coat)[] AtGrass =
    [
        (new(-113, 0, 47), 120, Chestnut), (new(-121, 0, 53), 250, Black), (new(-127, 0, 42), 70, Golden), (new(-118, 0, 62), 40, Grey),
    ];

    private readonly List<(int Stall, Node Horse)> _lodgers = [];

    internal static IEnumerable<Vector3> PlacesAtGrass => AtGrass.Select(horse => horse.Place);

    /// <summary>The nodes of the stalls, by number.</summary>
    public required IReadOnlyList<Node> Stalls { get; init; }

    protected override void OnCreate()
    {
        foreach (var (stall, coat) in InStalls) _lodgers.Add((stall, Add(coat, Stalls[stall], Vector3.Zero, 0)));
        foreach (var (place, heading, coat) in AtGrass) Graze(Add(coat, Node, place, heading));
        User.Stable.OnStableUpdateFinished += MakeRoom;
        MakeRoom();
    }

    protected override void OnDestroyed() => User.Stable.OnStableUpdateFinished -= MakeRoom;

    /// <summary>
    /// Hides the horse of a stall as soon as the player has a horse for it. It stays away when that one is sold or retires, or the player's own horse would
    /// seem to have turned into another.
    /// </summary>
    private void MakeRoom()
    {
        var slots = User.Stable.StableSlots;
        foreach (var (stall, horse) in _lodgers)
            if (stall < slots.Count && slots[stall].OccupyingHorseId != null) horse.SetActive(false);
    }

    private static void Graze(Node horse)
    {
        var animator = horse.GetComponentInChildren<Animator>(includeInactive: true)!;
        animator.SetFlag(HorseStates.IsGrazing, true);
        animator.SetTrigger(HorseStates.ShouldIdle);
    }

    private static Node Add(Coat coat, Node parent, Vector3 place, float heading)
    {
        var horse = HorseFigure.Build(isFoal: false);
        foreach (var piece in horse.Subtree())
        {
            if (piece.Tag == HorseFigure.JockeyTag) piece.SetActive(false);
            if (piece.GetComponent<Renderer>() is not { } renderer) continue;
            if (piece.Name == HorseParts.Body) (renderer.Materials[0].MainTexture, renderer.Materials[1].Color) = (coat.Skin, coat.Hair);
            if (piece.Name == HorseParts.Tail) renderer.Materials[0].Color = coat.Hair;
        }
        ContactShadow.AddTo(horse);
        horse.LocalScale = new Vector3(BarnPlan.Metre);
        horse.LocalPosition = place;
        horse.LocalEulerAngles = new Vector3(0, heading, 0);
        horse.SetLayer(RenderLayer.BarnHorse);
        horse.SetParent(parent);
        return horse;
    }

    private sealed record Coat(Color Body, Color Hair)
    {
        public Texture Skin { get; } = new PackedTexture(4, 4, Body);
    }
}
