/*
 * Hangs a gem on a child node and moves only that child, so the parent's own place is left alone.
 * OnCreate builds node, material and renderer, and the first pointer also cuts the mesh. OnFrame
 * sets turn and height from the clock alone, so no error adds up from frame to frame.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The gold gem that turns and bobs over the player's own horse. Its facets are painted, so it shines by night as by day.</summary>
public sealed class PlayerPointer : Component
{
    private const int Facets = 6;
    private const float Radius = 0.2f, Girdle = 0.36f, Top = 0.47f;
    private const float DegreesPerSecond = 80, Bob = 0.05f, BobsPerSecond = 0.8f;

    /// <summary>
    /// Shared by all pointers once cut, so it keeps the theme colours of that moment.
    /// </summary>
    private static Mesh? _mesh;
    private Node _gem = null!;

    protected override void OnCreate()
    {
        _gem = new Node("Gem", Node) { Layer = RenderLayer.TrackHorse };
        // Both sides must show: lower and upper facets list their corners in the same order round
        // the ring, which gives them opposite windings.
        var material = new Material(Shaders.Unlit) { IsTwoSided = true };
        _gem.AddComponent(new MeshRenderer { Mesh = _mesh ??= Cut(), Materials = [material], Shadows = ShadowCasting.Off });
    }

    protected override void OnFrame()
    {
        // One turn takes 360 / 80 = 4.5 seconds; the remainder keeps the angle small before the
        // cast.
        _gem.LocalEulerAngles = new Vector3(0, (float)(Clock.Time * DegreesPerSecond % 360), 0);
        _gem.LocalPosition = new Vector3(0, Bob * (float)Math.Sin(Clock.Time * BobsPerSecond * Math.Tau), 0);
    }

    private static Mesh Cut()
    {
        var gem = new MeshBuilder();
        var gold = Theme.Current.Color("accent");
        for (int i = 0; i < Facets; i++)
        {
            bool isBright = i % 2 == 0;
            Facet(i, Vector3.Zero, isBright ? gold : Color.Lerp(gold, Theme.Current.Color("accent-edge"), 0.55f));
            Facet(i, new Vector3(0, Top, 0), Color.Lerp(gold, Color.White, isBright ? 0.7f : 0.35f));
        }
        return gem.Build("player pointer");

        void Facet(int i, Vector3 tip, Color color)
        {
            gem.Paint = color;
            // Each facet adds its own three corners, so its colour ends sharply at the edge.
            gem.Triangle(gem.Add(tip, Vector3.UnitY), gem.Add(Corner(i), Vector3.UnitY), gem.Add(Corner(i + 1), Vector3.UnitY));
        }

        static Vector3 Corner(int i) => new(Radius * MathF.Cos(i * MathF.Tau / Facets), Girdle, Radius * MathF.Sin(i * MathF.Tau / Facets));
    }
}
