namespace Engine;

/// <summary>Children that are shown, hidden and moved together, but are found by name in the component around them.</summary>
public sealed class UiGroup : UiComponent;
