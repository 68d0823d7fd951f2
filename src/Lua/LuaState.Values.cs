using System.Buffers;
using System.Text;
using static Lua.LuaJit;

namespace Lua;

/// <summary>Values on the Lua stack.</summary>
public sealed partial class LuaState
{
    private readonly StringCache stringCache = new();

    internal LuaType TypeAt(int index) => (LuaType)lua_type(Running, index);

    internal void Push<T>(T value) => ValueConverter<T>.Instance.Push(this, value);

    internal bool IsNil(int index) => TypeAt(index) <= LuaType.Nil;

    /// <summary>The fit of a reference type, for which nil serves too.</summary>
    internal ConversionFit FitOf(int index, LuaType wanted) =>
        TypeAt(index) == wanted ? ConversionFit.Exact : IsNil(index) ? ConversionFit.Good : ConversionFit.None;

    internal T Read<T>(int index) =>
        ValueConverter<T>.Instance.TryRead(this, index, out var value) ? value : throw new ScriptException(Mismatch<T>(index));

    internal T? ReadOrDefault<T>(int index) => ValueConverter<T>.Instance.TryRead(this, index, out var value) ? value : default;

    private string Mismatch<T>(int index) => $"{ValueConverter<T>.Instance.Expected} expected, got {Describe(index)}";

    private string Describe(int index) =>
        Objects.Read(index) is { } held ? held.GetType().Name : TypeAt(index).ToString().ToLowerInvariant();

    internal string? ReadText(int index)
    {
        if (TypeAt(index) != LuaType.Text)
            return null;
        return stringCache.Decode(ReadBytes(index));
    }

    /// <summary>The bytes of a text, which stay where they are as long as the text is on the stack.</summary>
    internal unsafe ReadOnlySpan<byte> ReadBytes(int index)
    {
        nint length;
        var text = lua_tolstring(Running, index, &length);
        return new ReadOnlySpan<byte>(text, (int)length);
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
