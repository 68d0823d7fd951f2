/*
 * Adds nil to what the converter for the underlying type accepts: nil is handled here, and
 * everything else is delegated to that converter.
 */
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Converts nullable value types; null is nil.</summary>
internal sealed class LuaNullableConverter<T> : LuaValueConverter<T?>
    where T : struct
{
    public override string Expected => LuaValueConverter<T>.Instance.Expected;

    public override bool TryRead(LuaState state, int index, out T? value)
    {
        value = null;
        // Nil has to be settled first, because a converter such as the one for numbers returns
        // false for it.
        if (state.IsNil(index))
            return true;
        if (!LuaValueConverter<T>.Instance.TryRead(state, index, out var given))
            return false;
        value = given;
        return true;
    }

    /// <summary>
    /// Nil rates Good, so a parameter that takes it can still win an overload.
    /// </summary>
    public override LuaConversionFit Fit(LuaState state, int index) =>
        state.IsNil(index) ? LuaConversionFit.Good : LuaValueConverter<T>.Instance.Fit(state, index);

    public override void Push(LuaState state, T? value)
    {
        if (value is null)
            lua_pushnil(state.Running);
        else
            LuaValueConverter<T>.Instance.Push(state, value.Value);
    }
}
