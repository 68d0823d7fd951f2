/*
 * Reads a class by asking the state's class registry which type a value stands for, and pushes a
 * type as its table there.
 */
namespace Lua;

/// <summary>A host class is the table under which scripts know it.</summary>
internal sealed class ClassConverter : Converter<Type?>
{
    public override string Expected => "class";

    public override bool TryRead(LuaState state, int index, out Type? value)
    {
        value = state.Classes.TypeAt(index);
        // A null result counts as success only for nil; another value without a class fails.
        return value is not null || state.IsNil(index);
    }

    public override Fit Fit(LuaState state, int index) =>
        state.Classes.TypeAt(index) is not null ? Lua.Fit.Exact : state.IsNil(index) ? Lua.Fit.Good : Lua.Fit.None;

    public override void Push(LuaState state, Type? value) => state.Push(value is null ? null : state.Classes.Get(value).Table);
}
