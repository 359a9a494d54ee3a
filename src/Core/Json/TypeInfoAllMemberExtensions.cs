/*
 * Collects members by walking from a type up its BaseType chain, which also reaches the private
 * members of base types. Each public method only chooses the declared list that GetAll reads at
 * every level. The sequences are lazy: reflection runs while they are enumerated, and again on
 * each new enumeration.
 */
using System.Reflection;

namespace Klavern;

/// <summary>Members of a type, public or not: its own first, then those of each base type in turn.</summary>
public static class TypeInfoAllMemberExtensions
{
    public static IEnumerable<ConstructorInfo> GetAllConstructors(this TypeInfo type) => type.GetAll(t => t.DeclaredConstructors);
    public static IEnumerable<EventInfo> GetAllEvents(this TypeInfo type) => type.GetAll(t => t.DeclaredEvents);
    public static IEnumerable<FieldInfo> GetAllFields(this TypeInfo type) => type.GetAll(t => t.DeclaredFields);
    public static IEnumerable<MemberInfo> GetAllMembers(this TypeInfo type) => type.GetAll(t => t.DeclaredMembers);
    public static IEnumerable<MethodInfo> GetAllMethods(this TypeInfo type) => type.GetAll(t => t.DeclaredMethods);
    public static IEnumerable<TypeInfo> GetAllNestedTypes(this TypeInfo type) => type.GetAll(t => t.DeclaredNestedTypes);
    public static IEnumerable<PropertyInfo> GetAllProperties(this TypeInfo type) => type.GetAll(t => t.DeclaredProperties);

    private static IEnumerable<T> GetAll<T>(this TypeInfo typeInfo, Func<TypeInfo, IEnumerable<T>> accessor)
    {
        // An overridden member turns up once for each level that declares it, the most derived
        // first. The walk ends after object, whose BaseType is null.
        for (TypeInfo? type = typeInfo; type is not null; type = type.BaseType?.GetTypeInfo())
            foreach (T member in accessor(type))
                yield return member;
    }
}
