using System.Reflection;

namespace Klavern.Engine;

/// <summary>A field or property of a component that layout files may set.</summary>
internal sealed class LayoutMember
{
    private static readonly Dictionary<Type, Dictionary<string, LayoutMember>> Tables = [];
    private static readonly NullabilityInfoContext Nullability = new();
    private readonly FieldInfo? _field;
    private readonly PropertyInfo? _property;

    private LayoutMember(FieldInfo field)
    {
        _field = field;
        IsRequired = Nullability.Create(field).WriteState == NullabilityState.NotNull;
        IsBoundByName = true;
    }

    private LayoutMember(PropertyInfo property)
    {
        _property = property;
        IsRequired = Nullability.Create(property).WriteState == NullabilityState.NotNull;
        IsBoundByName = property.IsDefined(typeof(LayoutAttribute));
    }

    public string Name => _field?.Name ?? _property!.Name;
    /// <summary>With the class that declares it.</summary>
    public string FullName => $"{DeclaringType.Name}.{Name}";

    /// <summary>The toolkit's own fields have their uses in code.</summary>
    public bool IsOfToolkit => DeclaringType.Assembly == typeof(Component).Assembly;
    private Type DeclaringType => (_field ?? (MemberInfo)_property!).DeclaringType!;
    public Type Type => _field?.FieldType ?? _property!.PropertyType;

    public bool IsProperty => _property != null;

    /// <summary>Not nullable: a reference that must be found.</summary>
    public bool IsRequired { get; }

    /// <summary>Properties of the toolkit are only set by attributes, never looked for by name.</summary>
    public bool IsBoundByName { get; }

    public object? Get(Component component) => _field != null ? _field.GetValue(component) : _property!.GetValue(component);

    public void Set(Component component, object? value)
    {
        if (_field != null) _field.SetValue(component, value);
        else _property!.SetValue(component, value);
    }

    public static Dictionary<string, LayoutMember> Of(Type component)
    {
        if (Tables.TryGetValue(component, out var table)) return table;
        table = new Dictionary<string, LayoutMember>(StringComparer.Ordinal);
        for (Type? type = component; type != null && type != typeof(object); type = type.BaseType) AddDeclared(type, table);
        return Tables[component] = table;
    }

    private static void AddDeclared(Type type, Dictionary<string, LayoutMember> table)
    {
        const BindingFlags all = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        bool isToolkit = type.Assembly == typeof(Component).Assembly;
        foreach (var field in type.GetFields(all))
        {
            if (field.IsInitOnly || field.Name.Contains('<')) continue;
            if (field.IsPublic || field.IsDefined(typeof(LayoutAttribute))) table.TryAdd(field.Name, new LayoutMember(field));
        }
        foreach (var property in type.GetProperties(all))
        {
            if (property.SetMethod == null || property.GetMethod == null || property.GetIndexParameters().Length > 0) continue;
            if (isToolkit && property.SetMethod.IsPublic || property.IsDefined(typeof(LayoutAttribute)))
                table.TryAdd(property.Name, new LayoutMember(property));
        }
    }
}
