using System.Buffers;
using System.Text;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Reads and pushes values on the Lua stack.</summary>
public sealed partial class LuaState
{
    private readonly LuaStringCache stringCache = new();

    internal LuaType TypeAt(int index) => (LuaType)lua_type(Running, index);

    internal void Push<T>(T value) => LuaValueConverter<T>.Instance.Push(this, value);

    internal bool IsNil(int index) => TypeAt(index) <= LuaType.Nil;

    /// <summary>
    /// Rates how well the value at a stack index fits a parameter of a reference type: exactly if it is of the wanted Lua type, well if it
    /// is nil, which becomes null, and not at all otherwise.
    /// </summary>
    internal LuaConversionFit FitOf(int index, LuaType wanted) =>
        TypeAt(index) == wanted ? LuaConversionFit.Exact : IsNil(index) ? LuaConversionFit.Good : LuaConversionFit.None;

    internal T Read<T>(int index) =>
        LuaValueConverter<T>.Instance.TryRead(this, index, out var value) ? value : throw new ScriptException(Mismatch<T>(index));

    internal T? ReadOrDefault<T>(int index) => LuaValueConverter<T>.Instance.TryRead(this, index, out var value) ? value : default;

    private string Mismatch<T>(int index) => $"{LuaValueConverter<T>.Instance.Expected} expected, got {Describe(index)}";

    private string Describe(int index) =>
        Objects.Read(index) is { } held ? held.GetType().Name : TypeAt(index).ToString().ToLowerInvariant();

    internal string? ReadString(int index)
    {
        if (TypeAt(index) != LuaType.Text)
            return null;
        return stringCache.Decode(ReadBytes(index));
    }

    /// <summary>
    /// Returns the bytes of the Lua string at this stack index, without copying them. They are valid only while the string is on the stack.
    /// </summary>
    internal unsafe ReadOnlySpan<byte> ReadBytes(int index)
    {
        nint length;
        var text = lua_tolstring(Running, index, &length);
        return new ReadOnlySpan<byte>(text, (int)length);
    }

    internal void PushString(string? value)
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

    /// <summary>Pushes a Lua string with these bytes, which need not be text.</summary>
    internal unsafe void PushBytes(ReadOnlySpan<byte> bytes)
    {
        fixed (byte* text = bytes)
            lua_pushlstring(Running, text, bytes.Length);
    }
}
