using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Paints and caches horses' coats from their genes. Horses that look alike share one texture. A coat is handed out at once in its ground colour and
/// painted by a worker; a loading screen can wait for <see cref="PaintCoats"/>.
/// </summary>
[KeptAcrossTests]
public sealed class TextureManager : BkSingleton<TextureManager>
{
    /// <summary>Beyond this many coats the one unused longest is freed.</summary>
    private const int MostCoats = 24;

    /// <summary>Enough for the TV's race and a full stable. A coat takes 5.6 MB.</summary>
    private const int MostCoatsOnDisk = 32;

    private static readonly Lazy<CoatCache> OnDisk = new(() => new CoatCache(Caches.FolderOf("coats"), MostCoatsOnDisk));
    private static readonly Color White = Color.White;
    private static readonly Color Black = Color.Black;

    /// <summary>
    /// Two coats are painted at a time: while one reads its patterns on a single core, the other merges on all. More would only take memory. These are the last
    /// tasks of the two queues; those that wait hold no worker up.
    /// </summary>
    private static (Task Earlier, Task Later) _lastPaintings = (Task.CompletedTask, Task.CompletedTask);

    private readonly Dictionary<HorsePhenotype, Coat> _cache = [];

    /// <summary>Done when every coat asked for so far shows its picture.</summary>
    public Task AllPainted => Task.WhenAll(_cache.Values.Select(coat => coat.Painting));

    /// <summary>Done when the horse's coat shows its picture.</summary>
    public Task PaintingOf(Horse horse) =>
        horse.FindModule<GeneticsModule>() is { } genetics && _cache.TryGetValue(genetics.Phenotype, out var coat) ? coat.Painting : Task.CompletedTask;

    /// <summary>Paints in this order; done when all of them show their pictures. Until then their actors stay unseen.</summary>
    /// <param name="keepsOnDisk">For the horses that the next start will show again.</param>
    public Task PaintCoats(IEnumerable<Horse> horses, bool keepsOnDisk = false)
    {
        if (!GameWindow.IsOpen) return Task.CompletedTask;
        return Task.WhenAll(horses.Where(horse => horse.FindModule<GeneticsModule>() != null).Take(MostCoats).Select(horse =>
        {
            FetchTexture(horse, keepsOnDisk);
            return PaintingOf(horse);
        }).ToList());
    }

    /// <summary>Paints coats for the disk alone, before there is a game that shows them.</summary>
    public static void KeepCoats(IEnumerable<Horse> horses)
    {
        foreach (var horse in horses) ReadOrPaint(horse.GetModule<GeneticsModule>().Phenotype, keepsOnDisk: true).Dispose();
    }

    public override void Init()
    {
        base.Init();
        _cache.Clear();
    }

    public Texture FetchTexture(Horse horse, bool keepsOnDisk = false)
    {
        var phenotype = horse.GetModule<GeneticsModule>().Phenotype;
        if (!_cache.TryGetValue(phenotype, out var coat))
        {
            MakeRoom();
            var texture = new PackedTexture(HorseModel.TextureSize, HorseModel.TextureSize, phenotype.BodyColor.ToEngineColor().WithAlpha(1));
            var painting = _lastPaintings.Earlier.ContinueWith(_ => Fill(texture, phenotype, keepsOnDisk), TaskScheduler.Default);
            _lastPaintings = (_lastPaintings.Later, painting);
            _cache[phenotype] = coat = new Coat(texture, Lockstep.Await(painting));
        }
        return coat.Texture;
    }

    /// <summary>One of the horse's textures by folder and name; its absence is logged.</summary>
    public static Texture? LoadHorseTexture(string root, string name)
    {
        var texture = HorseTextures.Find(root, name);
        if (texture is null) Logger.Error($"Can't find HorseTextures/{root}/{name} as texture");
        return texture;
    }

    /// <summary>The patterns that show on the coat with their colours, the lowest layer first.</summary>
    internal static OrderedDictionary<string, Color> ParsePhenotype(HorsePhenotype phenotype)
    {
        var layers = new OrderedDictionary<string, Color>();
        var dun = ((phenotype.BaseColor + HorseColor.Black) / 2).ToEngineColor();
        Add(phenotype.BayPattern != BayType.None, phenotype.BayPattern.ToString(), phenotype.BayColor.ToEngineColor());
        Add(phenotype.HasDorsalStripe, "DunDorsalStripe", dun);
        Add(phenotype.HasLegBarring, "DunLegBarring", dun);
        Add(phenotype.IsSooty, "Sooty", Black);
        Add(phenotype.IsRabicano, "Rabicano", White);
        Add(phenotype.IsRoan, "Roan", White);
        Add(phenotype.IsSabino, "Sabino", White);
        Add(phenotype.IsDoubleSabino, "DoubleSabino", White);
        Add(phenotype.IsTobiano, "Tobiano", White);
        Add(phenotype.IsOvero, "Overo", White);
        Add(phenotype.IsSplashed, "Splashed", White);
        Add(phenotype.IsDoubleSplashed, "DoubleSplashed", White);
        Add(phenotype.IsVarnishRoan, "VarnishRoan", White);
        Add(phenotype.IsDoubleVarnishRoan, "DoubleVarnishRoan", White);
        Add(phenotype.IsBlanketAppaloosa, "BlanketAppaloosa", White);
        Add(phenotype.IsDoubleLeopardAppaloosa, "DoubleLeopardAppaloosa", White);
        Add(phenotype.IsFewSpotAppaloosa, "FewspotAppaloosa", White);
        Add(phenotype.IsLeopardAppaloosa, "LeopardAppaloosa", White);
        Add(phenotype.IsSnowCapAppaloosa, "SnowcapAppaloosa", White);
        return layers;

        void Add(bool shows, string key, Color color)
        {
            if (shows) layers.Add(key, color);
        }
    }

    protected override void OnSingletonDestroy()
    {
        foreach (var coat in _cache.Values) coat.Texture.Dispose();
        _cache.Clear();
    }

    private static void Fill(PackedTexture texture, HorsePhenotype phenotype, bool keepsOnDisk)
    {
        if (texture.IsAlive) texture.Fill(ReadOrPaint(phenotype, keepsOnDisk));
    }

    private static Scratch<byte> ReadOrPaint(HorsePhenotype phenotype, bool keepsOnDisk)
    {
        var (baseColor, layers) = (phenotype.BaseColor.ToEngineColor(), ParsePhenotype(phenotype));
        string name = CoatCache.NameOf(baseColor, layers);
        if (OnDisk.Value.Find(name) is { } known) return known;
        var blocks = Paint(baseColor, layers);
        if (keepsOnDisk) OnDisk.Value.Keep(name, blocks.Memory);
        return blocks;
    }

    private static Scratch<byte> Paint(Color baseColor, OrderedDictionary<string, Color> layers)
    {
        var ground = LoadHorseTexture("Horse", "Base") ?? throw new InvalidOperationException("A coat needs its base texture.");
        var merger = new TextureMerger(ground, baseColor);
        foreach (var (key, color) in layers) merger.AddTextureLayer(LoadHorseTexture("Patterns", key), color, key);
        using var merged = merger.MergeTextures();
        return BlockPacker.Pack(merged.Memory, ground.Width, ground.Height);
    }

    /// <summary>Frees the coats that are too many. One that a horse wears is never freed, even if that keeps more than usual.</summary>
    private void MakeRoom()
    {
        var unused = _cache.Where(entry => entry.Value.Painting.IsCompleted && !HorseActor.IsWorn(entry.Value.Texture));
        foreach (var (phenotype, coat) in unused.OrderBy(entry => entry.Value.Texture.LastShown).Take(_cache.Count - MostCoats + 1).ToList())
        {
            _cache.Remove(phenotype);
            coat.Texture.Dispose();
        }
    }

    private sealed record Coat(PackedTexture Texture, Task Painting);
}
