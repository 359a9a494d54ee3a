/*
 * Keeps the lists of enabled colliders and boxes and raises a box's Entered when a collider comes
 * in. The first use of the class runs the static constructor, which hooks Test to the fixed step.
 */
namespace Klavern.Engine;

/// <summary>Compares all colliders with all trigger boxes after each fixed step.</summary>
internal static class Triggers
{
    private static readonly List<Collider> Colliders = [];
    private static readonly List<TriggerBox> Boxes = [];

    /// <summary>Copies, since whoever hears of an entry may add and remove both.</summary>
    private static readonly List<Collider> TestedColliders = [];
    private static readonly List<TriggerBox> TestedBoxes = [];

    static Triggers() => GameLoop.AfterFixedStep += Test;

    public static void Add(Collider collider) => Colliders.Add(collider);
    public static void Remove(Collider collider) => Colliders.Remove(collider);
    public static void Add(TriggerBox box) => Boxes.Add(box);
    public static void Remove(TriggerBox box) => Boxes.Remove(box);

    private static void Test()
    {
        if (Colliders.Count == 0 || Boxes.Count == 0) return;
        TestedColliders.AddRange(Colliders);
        TestedBoxes.AddRange(Boxes);
        foreach (var collider in TestedColliders)
            foreach (var box in TestedBoxes)
            {
                // Checked for each pair, because a handler called earlier in this loop may have
                // disabled either one.
                if (!collider.IsActiveAndEnabled || !box.IsActiveAndEnabled) continue;
                // Inside remembers who was in at the last test, so staying raises nothing and
                // leaving allows a new entry.
                if (!box.Contains(collider)) box.Inside.Remove(collider);
                else if (box.Inside.Add(collider)) box.RaiseEntered(collider);
            }
        TestedColliders.Clear();
        TestedBoxes.Clear();
    }
}
