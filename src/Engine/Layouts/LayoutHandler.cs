/*
 * Ties an "on-" attribute of a layout to a method. Connect finds the component that raises the
 * signal, has Resolve choose the method and parse its literal arguments, and has Subscribe add a
 * delegate to Call or CallWith. When the signal is raised, that delegate invokes the method by
 * reflection. What does not fit throws a FormatException, which LayoutBuilder reports at the
 * attribute.
 */
using System.Reflection;
using System.Xml.Linq;

namespace Klavern.Engine;

/// <summary>
/// A component's method as a layout names it: "Close", "Turn(-1)". It lives as long as its component,
/// so events pass over it once that is gone.
/// </summary>
internal sealed class LayoutHandler : ILiving
{
    private const BindingFlags AnyMethod = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    private readonly Component _component;
    private readonly MethodInfo _method;
    /// <summary>
    /// Null when the layout wrote no brackets, so that the event's value may be passed on; empty
    /// for "Close()".
    /// </summary>
    private readonly object?[]? _literals;

    private LayoutHandler(Component component, MethodInfo method, object?[]? literals)
    {
        _component = component;
        _method = method;
        _literals = literals;
    }

    public bool IsAlive => _component.IsAlive;

    /// <summary>
    /// DoNotWrapExceptions lets an exception of the method reach the raiser as it is, not inside a
    /// TargetInvocationException.
    /// </summary>
    public void Call() => _method.Invoke(_component, BindingFlags.DoNotWrapExceptions, null, _literals ?? [], null);

    /// <summary>
    /// Literals win over the event's value, and a method without parameters ignores it.
    /// </summary>
    public void CallWith<T>(T value) =>
        _method.Invoke(_component, BindingFlags.DoNotWrapExceptions, null, _literals ?? (_method.GetParameters().Length == 0 ? [] : [value]), null);

    /// <summary>Subscribes the method of the nearest component on or above the node that has it.</summary>
    public static void Connect(IEnumerable<Component> sources, IEnumerable<Component> enclosing, XAttribute attribute)
    {
        string name = LayoutBuilder.Pascal(attribute.Name.LocalName);
        var (source, signal) = FindEvent(sources, name);
        var signature = signal.IsGenericType ? signal.GetGenericArguments() : [];
        var handler = Resolve(enclosing, attribute.Value, signature);

        // A signal that carries a bool is tied to CallWith of bool; one without type arguments to
        // Call.
        var method = signature.Length == 0
            ? typeof(LayoutHandler).GetMethod(nameof(Call))!
            : typeof(LayoutHandler).GetMethod(nameof(CallWith))!.MakeGenericMethod(signature[0]);
        Subscribe(source, name, signal, target => Delegate.CreateDelegate(target, handler, method));
    }

    /// <summary>
    /// The first component with a public event, field or property of that name is taken, in this
    /// order.
    /// </summary>
    private static (Component, Type) FindEvent(IEnumerable<Component> sources, string name)
    {
        foreach (var component in sources)
        {
            var type = component.GetType();
            if (type.GetEvent(name)?.EventHandlerType is { } handler) return (component, handler);
            if (type.GetField(name)?.FieldType is { } field) return (component, field);
            if (type.GetProperty(name)?.PropertyType is { } property) return (component, property);
        }
        throw new FormatException($"nothing here raises {name}");
    }

    private static void Subscribe(Component source, string name, Type signal, Func<Type, Delegate> create)
    {
        var type = source.GetType();
        if (type.GetEvent(name) is { } plain)
        {
            plain.AddEventHandler(source, create(signal));
            return;
        }
        // A signal that is no C# event takes handlers through its "+" operator. The result is not
        // stored, so the operator itself has to change the object on its left.
        object? value = type.GetField(name)?.GetValue(source) ?? type.GetProperty(name)?.GetValue(source);
        var add = signal.GetMethod("op_Addition") ?? throw new FormatException($"{name} is no event");
        add.Invoke(null, [value, create(add.GetParameters()[1].ParameterType)]);
    }

    /// <summary>
    /// "Close" gives no literals, "Close()" an empty list and "Turn(-1)" the one text "-1".
    /// </summary>
    private static LayoutHandler Resolve(IEnumerable<Component> enclosing, string call, Type[] signature)
    {
        int bracket = call.IndexOf('(');
        string name = bracket < 0 ? call : call[..bracket];
        string[]? literals = bracket < 0
            ? null
            : call[(bracket + 1)..].TrimEnd(')').Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        foreach (var component in enclosing)
        {
            var named = MethodsOf(component.GetType()).Where(method => method.Name == name).ToList();
            // The nearest component with a method of that name decides: if no overload fits, the
            // search fails and does not go on upwards.
            if (named.Count == 0) continue;
            foreach (var method in named)
            {
                var parameters = method.GetParameters();
                if (literals == null && parameters.Length == 0) return new LayoutHandler(component, method, null);
                // A parameter of a base type will do, so a method that takes object can receive a
                // string.
                if (literals == null && parameters.Length == 1 && signature.Length == 1 && parameters[0].ParameterType.IsAssignableFrom(signature[0]))
                    return new LayoutHandler(component, method, null);
                // Literals are parsed once, on connecting, and reused for each call.
                if (literals != null && parameters.Length == literals.Length)
                    return new LayoutHandler(component, method, literals.Select((text, i) => LayoutValues.Parse(text, parameters[i].ParameterType)).ToArray());
            }
            throw new FormatException($"{component.GetType().Name}.{name} does not take what '{call}' hands over");
        }
        throw new FormatException($"no component on or above this element has a method '{name}'");
    }

    /// <summary>Private methods of base classes count too.</summary>
    private static IEnumerable<MethodInfo> MethodsOf(Type type)
    {
        // Reflection does not list inherited private methods, so each class is asked for its own,
        // the most derived first.
        for (Type? at = type; at != null && at != typeof(Component); at = at.BaseType)
            foreach (var method in at.GetMethods(AnyMethod | BindingFlags.DeclaredOnly)) yield return method;
    }
}
