using static Lua.LuaJitApi;

namespace Lua;

/// <summary>
/// Reads the arguments of a script's call to a host member. <see cref="ScriptBindingCompiler"/> calls these methods by name.
/// </summary>
public sealed partial class LuaState
{
    internal int ArgumentCount => lua_gettop(Running);

    /// <summary>The object whose member is called. A struct is returned in its box, so that changes to it persist.</summary>
    internal object Target<T>() => Objects.Read(1) is { } held && held is T
        ? held
        : throw new ScriptException($"{typeof(T).Name} expected, got {Describe(1)}; call methods with ':'");

    internal T Argument<T>(int index, string name) =>
        LuaValueConverter<T>.Instance.TryRead(this, index, out var value)
            ? value
            : throw new ScriptException($"{name}: {Mismatch<T>(index)}");

    /// <summary>
    /// Returns all arguments of the running host function from this index on, as the array for a <c>params</c> parameter. If there is only
    /// one and it is such an array, returns that array.
    /// </summary>
    internal T[] ParamsArguments<T>(int index)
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
