/*
 * Hands objects to the state's object store and gets the same object back, provided it is a T.
 */
namespace Lua;

/// <summary>A host object, which the scripts see as itself and not as a copy.</summary>
internal class HostObjectConverter<T> : Converter<T?>
{
    public override string Expected => typeof(T).Name;

    public override bool TryRead(LuaState state, int index, out T? value)
    {
        var held = state.Objects.Read(index);
        value = held is T fitting ? fitting : default;
        // Nil passes only where T can be null, so a class accepts it and a struct does not.
        return held is T || (default(T) is null && state.IsNil(index));
    }

    public override Fit Fit(LuaState state, int index)
    {
        // An object of a derived class rates lower than one of exactly T.
        if (state.Objects.Read(index) is { } held)
            return held is not T ? Lua.Fit.None : held.GetType() == typeof(T) ? Lua.Fit.Exact : Lua.Fit.Good;
        return default(T) is null && state.IsNil(index) ? Lua.Fit.Good : Lua.Fit.None;
    }

    public override void Push(LuaState state, T? value) => state.Objects.Push(value);
}
