namespace Lua;

internal enum MemberKind
{
    Method,
    Value,

    /// <summary>A value that never changes, so the script keeps it.</summary>
    Constant,
}

/// <summary>One member as scripts use it. <see cref="Read"/> calls a method or gives a value.</summary>
internal sealed class Member(MemberKind kind, Accessor? read, Func<Accessor>? makeWriter = null)
{
    private Accessor? write;

    public MemberKind Kind => kind;

    /// <summary>Null for a property that can only be written.</summary>
    public Accessor? Read => read;

    public Accessor? Write => write ??= makeWriter?.Invoke();
}
