namespace Klavern;

/// <summary>One concern of a horse. Constructed without arguments it holds the defaults of its kind.</summary>
public abstract class Module
{
    public Horse? MyHorse { get; private set; }

    public void Assign(Horse horse) => MyHorse = horse;

    public virtual void Initialize() { }
    public virtual void Remove() => MyHorse = null;
}
