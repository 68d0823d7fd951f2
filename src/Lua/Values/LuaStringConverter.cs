using System.Globalization;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Also accepts numbers, as Lua's own string functions do.</summary>
internal sealed class LuaStringConverter : LuaValueConverter<string?>
{
    /// <summary>Format for Lua numbers that the host reads as text: 14 significant digits, as Lua itself prints them.</summary>
    private const string NumberFormat = "G14";

    public override string Expected => "text";

    public override bool TryRead(LuaState state, int index, out string? value)
    {
        value = state.TypeAt(index) == LuaType.Number
            ? lua_tonumber(state.Running, index).ToString(NumberFormat, CultureInfo.InvariantCulture)
            : state.ReadString(index);
        return value is not null || state.IsNil(index);
    }

    public override LuaConversionFit Fit(LuaState state, int index) =>
        state.TypeAt(index) == LuaType.Number ? LuaConversionFit.Lossy : state.FitOf(index, LuaType.Text);

    public override void Push(LuaState state, string? value) => state.PushString(value);
}
