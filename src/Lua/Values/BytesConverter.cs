namespace Lua;

/// <summary>Bytes reach the scripts as the host's own array, since host calls write into it. A text serves as bytes too.</summary>
internal sealed class BytesConverter : HostObjectConverter<byte[]>
{
    public override string Expected => "bytes or text";

    public override bool TryRead(LuaState state, int index, out byte[]? value)
    {
        if (state.TypeAt(index) != LuaType.Text)
            return base.TryRead(state, index, out value);
        value = state.ReadBytes(index).ToArray();
        return true;
    }

    public override ConversionFit Fit(LuaState state, int index) =>
        state.TypeAt(index) == LuaType.Text ? Lua.ConversionFit.Good : base.Fit(state, index);
}
