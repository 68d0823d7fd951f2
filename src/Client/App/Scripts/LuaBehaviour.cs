namespace GameHost;

/// <summary>A component for scripts to put on an object of theirs, to hear messages or to mark it.</summary>
public sealed class LuaBehaviour : View;
