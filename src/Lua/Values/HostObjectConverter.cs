namespace Lua;

/// <summary>A host object, which the scripts see as itself and not as a copy.</summary>
internal sealed class HostObjectConverter<T> : Converter<T?>
{
    public override string Expected => typeof(T).Name;

    public override Fit Fit(LuaState state, int index) => state.TypeAt(index) switch
    {
        LuaType.Userdata => state.Objects.Read(index) is T ? Lua.Fit.Exact : Lua.Fit.None,
        LuaType.Nil or LuaType.None when default(T) is null => Lua.Fit.Converted,
        _ => Lua.Fit.None,
    };

    public override T? Read(LuaState state, int index) => (T?)state.Objects.Read(index);

    public override void Push(LuaState state, T? value) => state.Objects.Push(value);
}
