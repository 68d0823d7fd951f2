/*
 * Translates through the state's Classes: a script value is looked up to get its host type, and a
 * host type to get its table.
 */
namespace Lua;

/// <summary>Converts between a host type and the class table that scripts use for it.</summary>
internal sealed class LuaTypeToClassTableConverter : LuaValueConverter<Type?>
{
    public override string Expected => "class";

    public override bool TryRead(LuaState state, int index, out Type? value)
    {
        // The lookup gives null for nil as well as for values that are no class, so only nil
        // passes as null.
        value = state.Classes.TypeAt(index);
        return value is not null || state.IsNil(index);
    }

    public override LuaConversionFit Fit(LuaState state, int index) =>
        state.Classes.TypeAt(index) is not null ? LuaConversionFit.Exact
        : state.IsNil(index) ? LuaConversionFit.Good
        : LuaConversionFit.None;

    public override void Push(LuaState state, Type? value) => state.Push(value is null ? null : state.Classes.Get(value).Table);
}
