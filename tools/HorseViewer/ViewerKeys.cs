/*
 * Shows the studio camera's picture on a canvas with a line of help below it, and lets pointer and
 * keys change the scene. The horse is described by an immutable Subject: keys that change it make
 * an altered copy and pass it to Show, which stores it, hands it to the studio and rewrites the
 * label. Camera, light and speed go straight to the studio. OnFrame applies the pointer first,
 * then places the camera, then reads the keys.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.HorseViewer;

/// <summary>Turns the camera by dragging, zooms by the wheel, and changes the horse by single keys.</summary>
internal sealed class ViewerKeys : Component
{
    private const string Help =
        "Drag: turn   Wheel: zoom   C: coat   R: random genes   S: silks   G: gait   J: rider   W: whip   F: foal   N: number   +/-: speed   L: light";

    private Studio _studio = null!;
    private Subject _subject = new();
    private Text _label = null!;
    private int _light;
    private float _speed = 1;

    public static void Open(Studio studio, Subject subject)
    {
        var canvas = new Node("Canvas", isInterface: true);
        canvas.Rect!.Size = Canvas.Size;
        var view = new Node("View", canvas, isInterface: true);
        // Being 120 lower than the canvas and raised by 60, the view leaves a strip free at the
        // bottom for the help.
        view.Rect!.Size = new Vector2(Canvas.Size.X, Canvas.Size.Y - 120);
        view.Rect.AnchoredPosition = new Vector2(0, 60);
        studio.Camera.Target = new RenderTexture((int)view.Rect.Size.X, (int)view.Rect.Size.Y, smoothing: 2);
        view.AddComponent(new RawImage { Texture = studio.Camera.Target, TakesTouches = false });
        var text = new Node("Help", canvas, isInterface: true);
        text.Rect!.Size = new Vector2(Canvas.Size.X - 30, 110);
        text.Rect.AnchoredPosition = new Vector2(0, -Canvas.Size.Y / 2 + 58);
        var keys = new ViewerKeys
        {
            _studio = studio, _subject = subject, _label = (Text)text.AddComponent(new Text { Wraps = true, Size = 18, Align = TextAlign.Center }),
        };
        canvas.AddComponent(keys);
        keys.Show(subject);
    }

    protected override void OnFrame()
    {
        if (InputSystem.Pointer.IsTouching)
        {
            _studio.Turn += InputSystem.Pointer.Delta.X * 0.4f;
            _studio.Rise = Math.Clamp(_studio.Rise - InputSystem.Pointer.Delta.Y * 0.25f, -5, 85);
        }
        // A wheel step of 1 takes a distance of 10 to 9, a step of -1 to about 11.1; without a
        // step the factor is 1.
        _studio.Distance = Math.Clamp(_studio.Distance * MathF.Pow(0.9f, InputSystem.Wheel.Y), 1, 40);
        _studio.PlaceCamera();
        ReadKeys();
    }

    private void ReadKeys()
    {
        // The genome has to go, as it would otherwise hide the named coat.
        if (Keys.WasPressed(Key.C)) Show(_subject with { Genome = null, Coat = After(NamedCoats.All, _subject.Coat) });
        if (Keys.WasPressed(Key.R)) Show(_subject with { Genome = HorseGenes.CreateRandomGenome(), Coat = "random" });
        if (Keys.WasPressed(Key.S)) Show(_subject with { Silk = (_subject.Silk + 1) % JockeySilk.TextureList.Count, HasRider = true });
        if (Keys.WasPressed(Key.G)) Show(_subject with { Gait = After(Enum.GetValues<Gait>(), _subject.Gait) });
        if (Keys.WasPressed(Key.J)) Show(_subject with { HasRider = !_subject.HasRider });
        if (Keys.WasPressed(Key.W)) Show(_subject with { IsWhipping = !_subject.IsWhipping, HasRider = true });
        if (Keys.WasPressed(Key.F)) Show(_subject with { IsFoal = !_subject.IsFoal });
        // Keeps to 1 to 12: 7 becomes 8, and 12 becomes 1.
        if (Keys.WasPressed(Key.N)) Show(_subject with { Number = _subject.Number % 12 + 1 });
        // Counts up before reading, so the first press gives entry 1 and entry 0 comes after the
        // last.
        if (Keys.WasPressed(Key.L)) _studio.Light(Lighting.All[++_light % Lighting.All.Count]);
        if (Keys.Text is "+" or "-")
        {
            _speed = Math.Clamp(_speed + (Keys.Text == "+" ? 0.1f : -0.1f), 0, 2);
            _studio.SetSpeed(_speed);
        }
    }

    private void Show(Subject changed)
    {
        _subject = changed;
        _studio.Show(_subject);
        // Sent again with every subject, so that the chosen speed outlasts a change of horse.
        _studio.SetSpeed(_speed);
        _label.Value = $"{_subject.Coat}, {_subject.Gait}\n{Help}";
    }

    /// <summary>
    /// Wraps from the last entry to the first. A value that is not in the list has index -1 and so
    /// also leads to the first.
    /// </summary>
    private static T After<T>(IReadOnlyList<T> all, T one) => all[(all.ToList().IndexOf(one) + 1) % all.Count];
}
