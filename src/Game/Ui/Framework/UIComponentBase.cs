namespace Klavern;

/// <summary>Base of the smaller parts of a view.</summary>
public abstract class UIComponentBase : TickingComponent;
