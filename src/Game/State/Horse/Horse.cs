using Klavern.Inventory;

namespace Klavern;

/// <summary>
/// One horse as the game shows it. What is known of it stands in modules; a horse that lacks one answers with defaults,
/// so that callers need not ask. The server's next word replaces horses as a whole: keep the id, not the horse.
/// </summary>
public sealed partial class Horse
{
    private readonly Dictionary<Type, Module> _modules = [];

    public Horse() { }

    public Horse(string id, string name) => (ID, Name) = (id ?? throw new ArgumentNullException(nameof(id)), name);

    public string Name { get; set; } = "";
    public string ID { get; set; } = "";
    public Grade LetterGrade { get; set; } = Grade.GRADE_UNKNOWN;

    // This game month.
    public bool RacedToday { get; set; }
    public bool TrainedToday { get; set; }
    public bool BredToday { get; set; }

    public RejuvenationItem? AttachedRejuvenationItem { get; set; }
    public bool IsResting => AttachedRejuvenationItem != null;
    public uint Generation { get; set; }
    public Cash Value { get; set; } = new();
    public Jockey? CurrentJockey { get; set; }

    /// <summary>The horse's own module or, without one, a new default that is not kept.</summary>
    public T GetModule<T>() where T : Module, new() => FindModule<T>() ?? new T();

    public T? FindModule<T>() where T : Module => (T?)_modules.GetValueOrDefault(typeof(T));

    /// <summary>Returns the module that the horse holds afterwards: the present one stays unless it may be overwritten.</summary>
    public T AddModule<T>(T module, bool overwriteExisting = false) where T : Module
    {
        if (FindModule<T>() is { } held)
        {
            if (!overwriteExisting)
            {
                Logger.Error($"{Name} already has module {typeof(T).Name}");
                return held;
            }
            RemoveModule<T>();
        }
        _modules[typeof(T)] = module;
        module.Assign(this);
        return module;
    }

    public T AddModule<T>() where T : Module, new() => AddModule(new T());

    public T GetOrAddModule<T>() where T : Module, new() => FindModule<T>() ?? AddModule<T>();

    public bool RemoveModule<T>() where T : Module
    {
        if (!_modules.Remove(typeof(T), out var module)) return false;
        module.Remove();
        return true;
    }

    public override string ToString() => Name;
}
