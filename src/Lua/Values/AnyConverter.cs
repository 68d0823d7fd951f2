/*
 * Carries values of static type object between the host and the Lua stack. Read chooses the host
 * form from the Lua type in the slot, while Push chooses the Lua form from the class of the value
 * and leaves classes it does not list to Writers.
 */
using static Lua.LuaJit;

namespace Lua;

/// <summary>Any value: the script value decides how it is read, the host value's own class how it is written.</summary>
internal sealed class AnyConverter : Converter<object?>
{
    public override string Expected => "value";

    /// <summary>
    /// The rating ignores the value, because Read has an answer for every Lua type.
    /// </summary>
    public override Fit Fit(LuaState state, int index) => Lua.Fit.Converted;

    /// <summary>
    /// Nil and Lua types without an arm give null. A table or function comes back as a handle from
    /// its own converter.
    /// </summary>
    public override object? Read(LuaState state, int index) => state.TypeAt(index) switch
    {
        LuaType.Boolean => Converter<bool>.Instance.Read(state, index),
        LuaType.Number => Converter<double>.Instance.Read(state, index),
        LuaType.Text => state.ReadText(index),
        LuaType.Table => Converter<LuaTable?>.Instance.Read(state, index),
        LuaType.Function => Converter<LuaFunction?>.Instance.Read(state, index),
        LuaType.Userdata => state.Objects.Read(index),
        _ => null,
    };

    public override void Push(LuaState state, object? value)
    {
        switch (value)
        {
            case null:
                lua_pushnil(state.Running);
                break;
            case bool flag:
                lua_pushboolean(state.Running, flag ? 1 : 0);
                break;
            case double number:
                lua_pushnumber(state.Running, number);
                break;
            // A double holds every int exactly, so nothing is lost here.
            case int number:
                lua_pushnumber(state.Running, number);
                break;
            case string text:
                state.PushText(text);
                break;
            // A bare object has the class this converter itself serves, so it goes to the object
            // store before the lookup by class.
            case var _ when value.GetType() == typeof(object):
                state.Objects.Push(value);
                break;
            default:
                Writers.For(value.GetType()).Write(state, value);
                break;
        }
    }
}
