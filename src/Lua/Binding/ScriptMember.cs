namespace Lua;

internal enum ScriptMemberKind
{
    Method,
    Value,

    /// <summary>A value that never changes. Scripts read it once and cache it.</summary>
    Constant,
}

/// <summary>A member of a host class. <see cref="Read"/> calls a method or reads a value.</summary>
internal sealed class ScriptMember(ScriptMemberKind kind, MemberAccessor? read, Func<MemberAccessor>? makeWriter = null)
{
    private MemberAccessor? write;

    public ScriptMemberKind Kind => kind;

    /// <summary>The function that calls the method, or reads the field or property. Null for a write-only property.</summary>
    public MemberAccessor? Read => read;

    public MemberAccessor? Write => write ??= makeWriter?.Invoke();
}
