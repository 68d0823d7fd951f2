using Engine;

namespace GameHost;

/// <summary>A component that works with the managers.</summary>
public abstract class Base : Component;
