namespace Lua;

internal enum ScriptVisibleMemberKind
{
    Method,
    Value,

    /// <summary>A value that never changes. Scripts read it once and cache it.</summary>
    Constant,
}

/// <summary>A member of a host class. <see cref="Read"/> calls a method or reads a value.</summary>
internal sealed class ScriptVisibleMember(ScriptVisibleMemberKind kind, HostFunctionBody? read, Func<HostFunctionBody>? makeWriter = null)
{
    private HostFunctionBody? write;

    public ScriptVisibleMemberKind Kind => kind;

    /// <summary>The function that calls the method, or reads the field or property. Null for a write-only property.</summary>
    public HostFunctionBody? Read => read;

    public HostFunctionBody? Write => write ??= makeWriter?.Invoke();
}
