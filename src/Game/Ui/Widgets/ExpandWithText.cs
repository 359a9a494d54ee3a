using Klavern.Engine;

namespace Klavern;

/// <summary>Marks what grows with its text; <c>size="auto"</c> of its layout makes it do so.</summary>
public sealed class ExpandWithText : Component;
