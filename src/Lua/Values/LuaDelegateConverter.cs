namespace Lua;

/// <summary>
/// Converts a script function into a delegate. The same function gives the same delegate, so that scripts can remove a callback that they
/// have added. Such a delegate is passed back to scripts as the original function.
/// </summary>
internal sealed class LuaDelegateConverter<T> : LuaValueConverter<T?>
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

    public override LuaConversionFit Fit(LuaState state, int index) =>
        state.Objects.Read(index) is T ? LuaConversionFit.Exact : state.FitOf(index, LuaType.Function);

    public override void Push(LuaState state, T? value)
    {
        if (value?.Target is ScriptDelegateTarget target)
            state.Push(target.Function);
        else
            state.Objects.Push(value);
    }
}
