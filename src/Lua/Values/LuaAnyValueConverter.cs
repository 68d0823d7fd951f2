/*
 * Converts values whose host type is known only as object. TryRead goes by the Lua type and
 * reports success for every value; Push handles a few classes itself and passes the rest to the
 * converter that the factory finds for the value's class.
 */
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Converts values of type object. Reading depends on the Lua value's type, pushing on the host value's class.</summary>
internal sealed class LuaAnyValueConverter : LuaValueConverter<object?>
{
    public override string Expected => "value";

    public override bool TryRead(LuaState state, int index, out object? value)
    {
        // Nil has no arm of its own and goes to the object store together with userdata.
        value = state.TypeAt(index) switch
        {
            LuaType.Boolean => lua_toboolean(state.Running, index) != 0,
            LuaType.Number => lua_tonumber(state.Running, index),
            LuaType.Text => state.ReadString(index),
            LuaType.Table => state.Read<LuaTable>(index),
            LuaType.Function => state.Read<LuaFunction>(index),
            _ => state.Objects.Read(index),
        };
        return true;
    }

    /// <summary>
    /// The same low claim for every value, whatever its type.
    /// </summary>
    public override LuaConversionFit Fit(LuaState state, int index) => LuaConversionFit.Lossy;

    public override void Push(LuaState state, object? value)
    {
        switch (value)
        {
            case null:
                lua_pushnil(state.Running);
                break;
            case double number:
                lua_pushnumber(state.Running, number);
                break;
            case string text:
                state.PushString(text);
                break;
            // The class of a Type instance is a runtime subclass and not Type itself, so a lookup
            // by GetType would miss the converter for Type. The static type of the variable
            // selects it instead.
            case Type type:
                state.Push(type);
                break;
            // Kept away from the default case, since looking up the class object would ask for the
            // converter of this very type.
            case var _ when value.GetType() == typeof(object):
                state.Objects.Push(value);
                break;
            default:
                LuaValueConverterFactory.For(value.GetType()).PushBoxed(state, value);
                break;
        }
    }
}
