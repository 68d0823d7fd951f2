namespace Lua;

/// <summary>Passes byte arrays as host objects, because host methods write into them. Also accepts a Lua string.</summary>
internal sealed class LuaByteArrayAsObjectConverter : LuaHostObjectConverter<byte[]>
{
    public override string Expected => "bytes or text";

    public override bool TryRead(LuaState state, int index, out byte[]? value)
    {
        if (state.TypeAt(index) != LuaType.Text)
            return base.TryRead(state, index, out value);
        value = state.ReadBytes(index).ToArray();
        return true;
    }

    public override LuaConversionFit Fit(LuaState state, int index) =>
        state.TypeAt(index) == LuaType.Text ? LuaConversionFit.Good : base.Fit(state, index);
}
