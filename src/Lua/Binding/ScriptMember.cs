namespace Lua;

internal enum ScriptMemberKind
{
    Method,
    Value,

    /// <summary>A value that never changes, so the script keeps it.</summary>
    Constant,
}

/// <summary>One member as scripts use it. <see cref="Read"/> calls a method or gives a value.</summary>
internal sealed class ScriptMember(ScriptMemberKind kind, MemberAccessor? read, Func<MemberAccessor>? makeWriter = null)
{
    private MemberAccessor? write;

    public ScriptMemberKind Kind => kind;

    /// <summary>Null for a property that can only be written.</summary>
    public MemberAccessor? Read => read;

    public MemberAccessor? Write => write ??= makeWriter?.Invoke();
}
