using System.Globalization;
using System.Numerics;

namespace Klavern.Engine;

/// <summary>The steps of a script. Each yields, frame by frame, the reason why it is not done yet.</summary>
internal sealed partial class PilotSteps
{
    /// <summary>Yielded by a step that ends by itself: such frames cost no patience.</summary>
    public const string TakesItsTime = "";

    private const int FramesToRest = 3;

    /// <summary>How far red, green and blue may be off: light and motion change them a little.</summary>
    private const int ColourLeeway = 30;

    /// <summary>Bytes that come and go from one moment to the next.</summary>
    private const long MemoryNoise = 16 << 20;

    private readonly PilotLog _log;
    private readonly Func<string, string, string?> _changeSetting;
    private readonly Dictionary<string, Func<string, string?>> _settings, _checks;

    /// <summary>Targets that a later "gone" names, until they have been seen.</summary>
    private readonly HashSet<string> _neverSeen = [];
    private long _rememberedMemory, _rememberedTextures;
    private Dictionary<string, int>? _rememberedObjects;

    public PilotSteps(PilotLog log, List<PilotAid> aids, Func<string, string, string?> changeSetting)
    {
        (_log, _changeSetting) = (log, changeSetting);
        _settings = aids.SelectMany(aid => aid.Settings).ToDictionary();
        _checks = aids.SelectMany(aid => aid.Checks).ToDictionary();
        Links.Desktop = RecordLink;
    }

    public IEnumerable<string> Begin(List<string> words)
    {
        LookAround();
        return Find(words);
    }

    private IEnumerable<string> Find(List<string> words) => words switch
    {
        ["wait" or "see", var target] => See(target),
        ["wait", var target, "without", var other] => WaitWithout(target, other),
        ["gone", var target] => Gone(target),
        ["unseen", var target] => Unseen(target),
        ["look-for", .. var targets] => LookFor(targets),
        ["tap", var target] => Tap(target),
        ["hold", var target, var seconds] => Hold(target, PilotLine.Number(seconds)),
        ["hover", var target] => Hover(target),
        ["drag", var target, "to", var goal] => Drag(target, () => Place(goal)),
        ["drag", var target, var way] => Drag(target, () => Place(target) + Way(way)),
        ["wheel", var target, var notches] => Wheel(target, (float)PilotLine.Number(notches)),
        ["type", ['"', .. var text]] => Type(text),
        ["press", var key] => Press(KeyNamed(key)),
        ["pause", var seconds] => Pause(PilotLine.Number(seconds)),
        ["settled"] => Settled(),
        ["texts"] => Tell(TextSurvey.Lines()),
        ["picture", ['"', .. var file]] => Picture(file),
        ["sheet", ['"', .. var file], "every", var pause, "for", var seconds] => Sheet(file, PilotLine.Number(pause), PilotLine.Number(seconds)),
        ["record", ['"', .. var file]] => Record(file),
        ["colour", var target, var colour] => Coloured(target, Colour(colour), Vector2.Zero),
        ["colour", var target, var colour, "at", var way] => Coloured(target, Colour(colour), Way(way)),
        ["expect", "error", ['"', .. var text]] => Expect(text),
        ["expected"] => Expected(),
        ["allow", "error", ['"', .. var text]] => Allow(text),
        ["always", "tap", var target] => AlwaysTap(target),
        ["random", var seconds, "seed", var seed] => PlayAtRandom(PilotLine.Number(seconds), (int)PilotLine.Number(seed)),
        ["remember", "objects"] => RememberObjects(),
        ["no", "leaks"] => NoLeaks(),
        ["remember", "memory"] => RememberMemory(),
        ["memory", "kept"] => MemoryKept(MemoryNoise),
        ["memory", "kept", var megabytes, "MB"] => MemoryKept((long)PilotLine.Number(megabytes) << 20),
        ["memory", "kept", var megabytes, "MB", "besides", "textures"] => MemoryKept((long)PilotLine.Number(megabytes) << 20, besidesTextures: true),
        ["textures", "below", var megabytes, "MB"] => TexturesBelow((long)PilotLine.Number(megabytes) << 20),
        ["stopwatch"] => Stopwatch(null),
        ["stopwatch", ['"', .. var what]] => Stopwatch(what),
        ["set", var name, var value] => Set(name, value.TrimStart('"')),
        ["check", var name] => Check(name, ""),
        ["check", var name, var value] => Check(name, value.TrimStart('"')),
        ["link", ['"', .. var part]] => Link(part),
        ["line", ['"', .. var text], "in", var file] => Line(text, file),
        ["skip", var number, var unit] => Skip(Span(PilotLine.Number(number), unit)),
        ["focus", "lost" or "back"] => ChangeWindow(GameWindow.ChangeFocus, words[1] == "back"),
        ["window", "minimised" or "back"] => ChangeWindow(GameWindow.ChangeMinimized, words[1] == "minimised"),
        ["window", var size] => Resize(size),
        ["quit"] => Quit(),
        _ => throw new FormatException($"there is no step '{string.Join(' ', words)}'"),
    };

    private static IEnumerable<string> Resize(string size)
    {
        if (size.Split('x') is not [var width, var height]) throw new FormatException($"'{size}' is no size: 1920x1080");
        var wanted = new Vector2(int.Parse(width, CultureInfo.InvariantCulture), int.Parse(height, CultureInfo.InvariantCulture));
        GameWindow.Resize(wanted);
        while (Canvas.Pixels != wanted) yield return $"the window is {Canvas.Pixels.X} x {Canvas.Pixels.Y}";
    }

    private static IEnumerable<string> See(string target)
    {
        while (PilotTarget.Find(target) == null) yield return $"{Shown(target)} is not there";
    }

    private static IEnumerable<string> WaitWithout(string target, string other)
    {
        if (!PilotTarget.CanExist(other)) throw new PilotFailure($"no layout and no node knows {Shown(other)}");
        foreach (string reason in See(target).Append(TakesItsTime))
            yield return PilotTarget.Find(other) == null ? reason : throw new PilotFailure($"{Shown(other)} has shown");
    }

    private IEnumerable<string> Gone(string target) =>
        _neverSeen.Contains(target) ? throw new PilotFailure($"{Shown(target)} was never seen") : Absent(target);

    private static IEnumerable<string> Unseen(string target) =>
        PilotTarget.CanExist(target) ? Absent(target) : throw new PilotFailure($"no layout and no node knows {Shown(target)}");

    private static IEnumerable<string> Absent(string target)
    {
        while (PilotTarget.Find(target) != null) yield return $"{Shown(target)} is still there";
    }

    private IEnumerable<string> LookFor(List<string> targets)
    {
        _neverSeen.UnionWith(targets);
        yield break;
    }

    private void LookAround() => _neverSeen.RemoveWhere(target => PilotTarget.Find(target) != null);

    private IEnumerable<string> Tap(string target)
    {
        foreach (string reason in Reachable(target)) yield return reason;
        LookAround();
        if (target.StartsWith('"')) Tell([PilotTarget.NameOf(PilotTarget.Find(target)!)]);
        InputSystem.InjectTap(PilotTarget.Find(target)!);
        foreach (string reason in InputTaken()) yield return reason;
    }

    private static IEnumerable<string> Tell(IEnumerable<string> findings)
    {
        foreach (string finding in findings) Console.Out.WriteLine(PilotSeat.FindingMark + finding);
        return [];
    }

    private static IEnumerable<string> Hold(string target, double seconds)
    {
        foreach (string reason in Reachable(target)) yield return reason;
        InputSystem.InjectPress(Place(target));
        foreach (string reason in Pause(seconds)) yield return reason;
        InputSystem.InjectRelease();
        foreach (string reason in InputTaken()) yield return reason;
    }

    private static IEnumerable<string> Hover(string target)
    {
        foreach (string reason in See(target)) yield return reason;
        InputSystem.InjectMove(Place(target));
        foreach (string reason in InputTaken()) yield return reason;
    }

    private static IEnumerable<string> Drag(string target, Func<Vector2> goal)
    {
        foreach (string reason in See(target)) yield return reason;
        InputSystem.InjectDrag(Place(target), goal(), frames: 12);
        foreach (string reason in InputTaken()) yield return reason;
    }

    private static IEnumerable<string> Wheel(string target, float notches)
    {
        foreach (string reason in Hover(target)) yield return reason;
        InputSystem.InjectWheel(new Vector2(0, notches));
        foreach (string reason in InputTaken()) yield return reason;
    }

    private static IEnumerable<string> Type(string text)
    {
        InputSystem.InjectText(text);
        return InputTaken();
    }

    private static IEnumerable<string> Press(List<Key> keys)
    {
        foreach (var key in keys) InputSystem.InjectKeyDown(key);
        foreach (var key in keys.AsEnumerable().Reverse()) InputSystem.InjectKeyUp(key);
        return InputTaken();
    }

    private static IEnumerable<string> Pause(double seconds)
    {
        double end = Clock.UnscaledTime + seconds;
        while (Clock.UnscaledTime < end) yield return TakesItsTime;
    }

    private static IEnumerable<string> Settled()
    {
        while (Leftovers.Find() is { } leftover) yield return leftover;
    }

    /// <summary>Writes a picture of what the last step led to, not of the frame in which it acted.</summary>
    private static IEnumerable<string> Picture(string file) => Rest().Concat(Photograph(picture => File.WriteAllBytes(file, picture.EncodePng())));

    private static IEnumerable<string> Sheet(string file, double pause, double seconds)
    {
        const int mostPictures = 60;
        double start = Clock.UnscaledTime, count = Math.Floor(seconds / pause + 1e-6) + 1;
        if (count is not (>= 1 and <= mostPictures)) throw new PilotFailure($"a sheet holds from 1 to {mostPictures} pictures");
        var sheet = new ContactSheet((int)count);
        for (int i = 0; i < count; i++)
            foreach (string reason in Pause(start + i * pause - Clock.UnscaledTime).Concat(Photograph(sheet.Add))) yield return reason;
        File.WriteAllBytes(file, sheet.EncodePng());
    }

    private static IEnumerable<string> Record(string file)
    {
        Mixer.Record(file);
        yield break;
    }

    private static IEnumerable<string> Coloured(string target, Vector3 wanted, Vector2 way)
    {
        const double secondsBetweenLooks = 0.5;
        foreach (string reason in See(target)) yield return reason;
        while (true)
        {
            var seen = Vector3.Zero;
            foreach (string reason in Photograph(picture => seen = ColourAt(Place(target) + way, picture))) yield return reason;
            var off = Vector3.Abs(seen - wanted);
            if (Math.Max(off.X, Math.Max(off.Y, off.Z)) <= ColourLeeway) yield break;
            string found = string.Create(CultureInfo.InvariantCulture, $"{Shown(target)} has the colour {seen.X:0},{seen.Y:0},{seen.Z:0}");
            foreach (string _ in Pause(secondsBetweenLooks)) yield return found;
        }
    }

    /// <summary>The mean of a few pixels around a place on the canvas.</summary>
    private static Vector3 ColourAt(Vector2 place, Texture picture)
    {
        const int reach = 3;
        var pixels = picture.GetPixels();
        int column = (int)(Canvas.Center.X + place.X * Canvas.Scale), row = (int)(Canvas.Center.Y - place.Y * Canvas.Scale);
        var sum = Vector3.Zero;
        for (int y = row - reach; y <= row + reach; y++)
            for (int x = column - reach; x <= column + reach; x++)
            {
                var pixel = pixels[Math.Clamp(y, 0, picture.Height - 1) * picture.Width + Math.Clamp(x, 0, picture.Width - 1)];
                sum += new Vector3(pixel.R, pixel.G, pixel.B);
            }
        return sum / ((2 * reach + 1) * (2 * reach + 1));
    }

    private static IEnumerable<string> Photograph(Action<Texture> use)
    {
        string? problem = null;
        bool isTaken = false;
        World.Find<PilotSeat>()!.StartRoutine(Take());
        while (!isTaken) yield return TakesItsTime;
        if (problem != null) throw new PilotFailure(problem);

        IEnumerator<Wait?> Take()
        {
            yield return Wait.EndOfFrame;
            try
            {
                using var picture = GameWindow.TakePicture(ofWholeWindow: true);
                use(picture);
            }
            catch (Exception e) when (e is IOException or PilotFailure) { problem = e.Message; }
            isTaken = true;
        }
    }

    private IEnumerable<string> Expect(string text)
    {
        _log.Expect(text);
        yield break;
    }

    private IEnumerable<string> Expected()
    {
        while (_log.IsAwaiting) yield return "an expected error has not been logged";
    }

    private IEnumerable<string> RememberObjects()
    {
        _rememberedObjects = Census.Take();
        yield break;
    }

    private IEnumerable<string> NoLeaks()
    {
        var before = _rememberedObjects ?? throw new PilotFailure("no objects were remembered");
        while (Census.Take().Where(now => now.Value > before[now.Key]).ToList() is [_, ..] grown)
            yield return "leaked: " + string.Join(", ", grown.Select(now => $"{now.Value - before[now.Key]} {now.Key}"));
    }

    private IEnumerable<string> RememberMemory()
    {
        (_rememberedMemory, _rememberedTextures) = (UsedMemory(), Census.TextureBytes);
        yield break;
    }

    private IEnumerable<string> MemoryKept(long noise, bool besidesTextures = false)
    {
        long used = UsedMemory(), textures = Census.TextureBytes, growth = used - _rememberedMemory;
        Console.Out.WriteLine($"{PilotSeat.FigureMark}memory: {_rememberedMemory >> 20} MB remembered, {used >> 20} MB now; " +
            $"textures: {_rememberedTextures >> 20} MB, {textures >> 20} MB");

        // Only where the processor draws are textures a part of the process.
        if (besidesTextures && !GraphicsSpeed.IsKnownFast) growth -= textures - _rememberedTextures;
        if (growth > noise) throw new PilotFailure($"the game takes {used >> 20} MB, {growth >> 20} MB more than before");
        yield break;
    }

    private static IEnumerable<string> TexturesBelow(long most) =>
        Census.TextureBytes < most ? [] : throw new PilotFailure($"the textures take {Census.TextureBytes >> 20} MB");

    private static IEnumerable<string> Stopwatch(string? what)
    {
        double longest = OwnTime.TakeLongestFrame();
        if (what != null) Console.Out.WriteLine(FormattableString.Invariant($"{PilotSeat.FigureMark}{longest * 1000,4:0} ms  {what}"));
        yield break;
    }

    /// <summary>All that the process holds, the graphics library's part included.</summary>
    private static long UsedMemory()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeHeap.Trim().Wait();
        using var process = System.Diagnostics.Process.GetCurrentProcess();
        return process.WorkingSet64;
    }

    private static IEnumerable<string> Quit()
    {
        GameLoop.Quit();
        yield break;
    }

    /// <summary>Waits until a finger would reach the target and it would react.</summary>
    private static IEnumerable<string> Reachable(string target)
    {
        while (true)
        {
            if (PilotTarget.Find(target) is not { } node) yield return $"{Shown(target)} is not there";
            else if (!HitTest.IsInView(node)) yield return $"{Shown(target)} is outside the canvas";
            else if (!HitTest.IsReachable(node) && !IsLabelOf(node)) yield return $"{Shown(target)} is covered by '{HitTest.At(node.Rect!.WorldCenter)}'";
            else if (node.GetComponentInParent<Control>() is { IsUsable: false }) yield return $"{Shown(target)} is switched off";
            else yield break;
        }
    }

    /// <summary>A text that takes no touches is tapped through to the control it stands on.</summary>
    private static bool IsLabelOf(Node text) =>
        text.GetComponentInParent<Control>() is { } control && HitTest.At(text.Rect!.WorldCenter) is { } hit &&
        hit.GetComponentInParent<Control>() == control;

    private static IEnumerable<string> InputTaken()
    {
        while (InputSystem.IsBusy) yield return "the input waits for its frame";
        foreach (string reason in Rest()) yield return reason;
    }

    private static IEnumerable<string> Rest() => Enumerable.Repeat(TakesItsTime, FramesToRest);

    private static Vector2 Place(string target) =>
        (PilotTarget.Find(target) ?? throw new PilotFailure($"{Shown(target)} is not there")).Rect?.WorldCenter
        ?? throw new PilotFailure($"{Shown(target)} has no place on the canvas");

    private static Vector2 Way(string text) => text.Split(',') is [var x, var y]
        ? new Vector2((float)PilotLine.Number(x), (float)PilotLine.Number(y))
        : throw new FormatException($"'{text}' is no way: \"x,y\" in canvas units, y up");

    private static Vector3 Colour(string text) => text.Split(',') is [var red, var green, var blue]
        ? new Vector3((float)PilotLine.Number(red), (float)PilotLine.Number(green), (float)PilotLine.Number(blue))
        : throw new FormatException($"'{text}' is no colour: \"red,green,blue\", each from 0 to 255");

    private static List<Key> KeyNamed(string text) => text.Split('+').Select(name =>
        Enum.TryParse<Key>(name, ignoreCase: true, out var key) ? key : throw new FormatException($"there is no key '{name}'")).ToList();

    private static string Shown(string target) => target.StartsWith('"') ? $"the text {target}\"" : $"'{target}'";
}
