using System.Collections;

namespace Klavern;

/// <summary>A named, ordered group of datums and further groups: a nested map in the event. Every change makes it dirty.</summary>
public sealed class Data(string name, IEnumerable<Datum?>? members = null) : Datum(name, null), IList<Datum>
{
    private readonly List<Datum> _members = [.. members?.OfType<Datum>() ?? []];

    public int Count => _members.Count;
    public bool IsReadOnly => false;

    public Datum this[int index]
    {
        get => _members[index];
        set => Change()[index] = value;
    }

    /// <exception cref="KeyNotFoundException">No member has that name.</exception>
    public Datum this[string member] =>
        _members.Find(datum => datum.Name == member) ?? throw new KeyNotFoundException($"Cannot find datum of name {member}.");

    /// <summary>The member that is named after a value, such as an attribute.</summary>
    public Datum this[object nameSource] => this[TextOf(nameSource)];

    /// <summary>Adds a member. Null is left out: it stands for what could not be looked up.</summary>
    public void Add(Datum? item)
    {
        if (item != null) Change().Add(item);
    }

    public void Add(object member, object? value) => Add(new Datum(member, value));
    public void Insert(int index, Datum item) => Change().Insert(index, item);
    public bool Remove(Datum item) => Change().Remove(item);
    public void RemoveAt(int index) => Change().RemoveAt(index);
    public void Clear() => Change().Clear();

    public int IndexOf(Datum item) => _members.IndexOf(item);
    public bool Contains(Datum item) => _members.Contains(item);
    public void CopyTo(Datum[] array, int arrayIndex) => _members.CopyTo(array, arrayIndex);

    public override Dictionary<string, object?> GetValue() => _members.Aggregate(new Dictionary<string, object?>(), (map, member) => map.AddDatum(member));

    public IEnumerator<Datum> GetEnumerator() => _members.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private List<Datum> Change()
    {
        IsDirty = true;
        return _members;
    }
}
