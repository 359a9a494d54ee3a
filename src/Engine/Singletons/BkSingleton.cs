namespace Klavern.Engine;

/// <summary>
/// A singleton component. <see cref="Instance"/> finds it in the scene or makes it. Once one was destroyed the type is closed for the run, so a
/// manager cannot come back to life during shutdown.
/// </summary>
public abstract class BkSingleton<T> : Component where T : BkSingleton<T>, new()
{
    private static readonly Lock InstanceLock = new();
    private static T? _instance;
    private static bool _isClosed;

    static BkSingleton() => Singletons.ResetForTests += () => (_instance, _isClosed) = (null, false);

    /// <summary>Null only after the manager was destroyed at the end of the run.</summary>
    public static T Instance
    {
        get
        {
            if (_isClosed)
            {
                EngineLog.Warning($"[BkSingleton] Instance '{typeof(T).FullName}' already destroyed on application quit. Won't create again - returning null.");
                return null!;
            }
            lock (InstanceLock)
            {
                if (_instance is not { IsAlive: true }) _instance = FindOrCreate();
                return _instance;
            }
        }
    }

    /// <summary>True without making one: for code that runs during shutdown.</summary>
    public static bool Exists => !_isClosed && _instance is { IsAlive: true };

    /// <summary>Start-up calls it in a fixed order; each manager announces itself on the status line.</summary>
    public virtual void Init() => Singletons.Announce?.Invoke(GetType());

    protected virtual void OnSingletonDestroy() { }

    protected override void OnDestroyed()
    {
        _isClosed = true;
        OnSingletonDestroy();
    }

    private static T FindOrCreate()
    {
        var found = World.FindAll<T>();
        if (found.Count > 1)
            EngineLog.Error("[BkSingleton] More than one component of this manager type is active; the first one is used.");
        if (found.Count > 0) return found[0];

        // Known before its creation callback runs: that may already ask for the instance.
        var node = new Node(typeof(T).FullName!);
        node.KeepAcrossScenes();
        _instance = new T();
        node.AddComponent(_instance);
        return _instance;
    }
}
