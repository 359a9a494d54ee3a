namespace Klavern.Configuration;

/// <summary>A configuration assembled from modules. A collection rebuilds itself when expired modules leave it.</summary>
public class ModuleCollection<T> where T : Module
{
    public ModuleCollection() { }

    public ModuleCollection(ModuleCollection<T> other) : this([.. other.Modules]) { }

    /// <summary>Uses the list itself, not a copy.</summary>
    public ModuleCollection(List<T> modules)
    {
        Modules = modules;
        Rebuild();
    }

    public List<string> ModulesUsed => [.. Modules.Select(module => module.Name)];

    protected List<T> Modules { get; } = [];

    /// <summary>Derived collections bring their indexes up to date here. It runs in construction, too.</summary>
    public virtual void Rebuild() { }

    /// <summary>Takes effect with the next rebuild, as does a removal.</summary>
    public void AddModule(T? module)
    {
        if (module is not null && !Modules.Contains(module)) Modules.Add(module);
    }

    public void RemoveModule(string name)
    {
        int index = Modules.FindIndex(module => module.Name == name);
        if (index >= 0) Modules.RemoveAt(index);
    }

    public void ValidateModules() => ValidateModules(BkDateTime.Now);

    /// <summary>Drops the modules that are not active, for good.</summary>
    public void ValidateModules(BkDateTime now)
    {
        if (Modules.RemoveAll(module => !module.IsActive(now)) > 0) Rebuild();
    }
}
