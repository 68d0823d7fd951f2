namespace GameHost;

/// <summary>A component that scripts add to their objects, to receive messages or as a marker.</summary>
public sealed class LuaBehaviour : View;
