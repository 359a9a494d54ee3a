namespace Klavern.Engine;

/// <summary>
/// Lets a layout file set a private field, or a property. Public fields of a component need no mark:
/// they are its layout fields, and what is not meant for layouts is a property. The checker lets
/// a marked property be absent from every layout, which it does not allow a field.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class LayoutAttribute : Attribute;
