namespace Engine;

/// <summary>
/// Groups children to show, hide or move them together. They can still be found by name in the component around the group.
/// </summary>
public sealed class UiGroup : UiComponent;
