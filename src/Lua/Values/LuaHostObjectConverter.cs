/*
 * Passes objects through the state's object store, so that scripts and host share one instance,
 * and checks on the way back that it is a T.
 */
namespace Lua;

/// <summary>Passes host objects by reference.</summary>
internal class LuaHostObjectConverter<T> : LuaValueConverter<T?>
{
    public override string Expected => typeof(T).Name;

    public override bool TryRead(LuaState state, int index, out T? value)
    {
        var held = state.Objects.Read(index);
        value = held is T fitting ? fitting : default;
        // Nil is a valid null for a class, but fails for a struct, which has no null.
        return held is T || (default(T) is null && state.IsNil(index));
    }

    public override LuaConversionFit Fit(LuaState state, int index)
    {
        // For T Stream a held MemoryStream is Good; for T MemoryStream it is Exact and wins.
        if (state.Objects.Read(index) is { } held)
            return held is not T ? LuaConversionFit.None
                : held.GetType() == typeof(T) ? LuaConversionFit.Exact
                : LuaConversionFit.Good;
        return default(T) is null && state.IsNil(index) ? LuaConversionFit.Good : LuaConversionFit.None;
    }

    public override void Push(LuaState state, T? value) => state.Objects.Push(value);
}
