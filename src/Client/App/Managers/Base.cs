using Engine;

namespace GameHost;

/// <summary>Base class of components that work with the managers.</summary>
public abstract class Base : Component;
