using System.Buffers;
using System.Text;
using static Lua.LuaJit;

namespace Lua;

/// <summary>Values on the Lua stack.</summary>
public sealed partial class LuaState
{
    internal LuaType TypeAt(int index) => (LuaType)lua_type(Running, index);

    internal void Push<T>(T value) => Converter<T>.Instance.Push(this, value);

    internal T Read<T>(int index)
    {
        var converter = Converter<T>.Instance;
        if (converter.Fit(this, index) == Fit.None)
            throw new ScriptException($"{converter.Expected} expected, got {TypeAt(index).ToString().ToLowerInvariant()}");
        return converter.Read(this, index);
    }

    internal T? ReadOrDefault<T>(int index)
    {
        var converter = Converter<T>.Instance;
        return converter.Fit(this, index) == Fit.None ? default : converter.Read(this, index);
    }

    internal unsafe string? ReadText(int index)
    {
        if (TypeAt(index) != LuaType.Text)
            return null;
        nint length;
        var text = lua_tolstring(Running, index, &length);
        return Encoding.UTF8.GetString(text, (int)length);
    }

    internal void PushText(string? value)
    {
        if (value is null)
        {
            lua_pushnil(Running);
            return;
        }
        var length = Encoding.UTF8.GetMaxByteCount(value.Length);
        var rented = length > 512 ? ArrayPool<byte>.Shared.Rent(length) : null;
        var bytes = rented ?? stackalloc byte[512];
        PushBytes(bytes[..Encoding.UTF8.GetBytes(value, bytes)]);
        if (rented is not null)
            ArrayPool<byte>.Shared.Return(rented);
    }

    /// <summary>Bytes become a text; the scripts' texts hold any bytes.</summary>
    internal unsafe void PushBytes(ReadOnlySpan<byte> bytes)
    {
        fixed (byte* text = bytes)
            lua_pushlstring(Running, text, bytes.Length);
    }
}
