namespace Lua;

/// <summary>
/// Callbacks. A script function becomes a delegate that calls it; the same function gives the same delegate, so that a
/// script can take off what it has put on. A delegate that calls a script function is that function to the scripts.
/// </summary>
internal sealed class CallbackConverter<T> : ValueConverter<T?>
    where T : Delegate
{
    public override string Expected => "function";

    public override bool TryRead(LuaState state, int index, out T? value)
    {
        if (state.TypeAt(index) == LuaType.Function)
        {
            value = state.Callbacks.Get<T>(index);
            return true;
        }
        value = state.Objects.Read(index) as T;
        return value is not null || state.IsNil(index);
    }

    public override ConversionFit Fit(LuaState state, int index) =>
        state.Objects.Read(index) is T ? Lua.ConversionFit.Exact : state.FitOf(index, LuaType.Function);

    public override void Push(LuaState state, T? value)
    {
        if (value?.Target is ScriptCallback callback)
            state.Push(callback.Function);
        else
            state.Objects.Push(value);
    }
}
