/*
 * Reads a Lua table element by element into a new list or array, and leaves values of other types
 * to the base class.
 */
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Passes lists and arrays as host objects. Also accepts a Lua table, which is copied.</summary>
internal sealed class LuaListAsObjectConverter<TList, T> : LuaHostObjectConverter<TList>
    where TList : class, IEnumerable<T>
{
    public override bool TryRead(LuaState state, int index, out TList? value)
    {
        if (state.TypeAt(index) != LuaType.Table)
            return base.TryRead(state, index, out value);
        var lua = state.Running;
        // With a copy of the table on top, the loop finds it at -1 even if the given index is
        // relative to the top.
        lua_pushvalue(lua, index);
        var length = (int)lua_objlen(lua, -1);
        var items = new List<T>(length);
        for (var i = 1; i <= length; i++)
        {
            lua_rawgeti(lua, -1, i);
            items.Add(state.Read<T>(-1));
            // Pops the element so that the table is at -1 again.
            lua_settop(lua, -2);
        }
        lua_settop(lua, -2);
        value = typeof(TList).IsArray ? (TList)(object)items.ToArray() : (TList)(object)items;
        return true;
    }

    public override LuaConversionFit Fit(LuaState state, int index) =>
        state.TypeAt(index) == LuaType.Table ? LuaConversionFit.Good : base.Fit(state, index);
}
