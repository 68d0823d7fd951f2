using static Lua.LuaJit;

namespace Lua;

/// <summary>What host members read when a script calls them. The compiled accessors use these by name.</summary>
public sealed partial class LuaState
{
    internal int ArgumentCount => lua_gettop(Running);

    /// <summary>The object that a member is used on. A value stays in its box, so that what a member changes in it lasts.</summary>
    internal object Target<T>() => Objects.Read(1) is { } held && held is T
        ? held
        : throw new ScriptException($"needs a {typeof(T).Name}, got {Describe(1)}; methods are called with ':'");

    internal T Argument<T>(int index, string name) =>
        ValueConverter<T>.Instance.TryRead(this, index, out var value) ? value : throw new ScriptException($"{name}: {Mismatch<T>(index)}");

    /// <summary>All arguments from this one on. A host array of the right kind serves as a whole.</summary>
    internal T[] RestArguments<T>(int index)
    {
        var count = ArgumentCount - index + 1;
        if (count == 1 && Objects.Read(index) is T[] whole)
            return whole;
        var rest = new T[Math.Max(0, count)];
        for (var i = 0; i < rest.Length; i++)
            rest[i] = Argument<T>(index + i, "argument");
        return rest;
    }
}
