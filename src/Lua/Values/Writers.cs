using System.Collections.Concurrent;

namespace Lua;

/// <summary>Writes a value whose class is known only while the game runs.</summary>
internal abstract class Writers
{
    private static readonly ConcurrentDictionary<Type, Writers> Known = new();

    public static Writers For(Type type) =>
        Known.GetOrAdd(type, static type => (Writers)Activator.CreateInstance(typeof(Writer<>).MakeGenericType(type))!);

    public abstract void Write(LuaState state, object value);

    private sealed class Writer<T> : Writers
    {
        public override void Write(LuaState state, object value) => Converter<T>.Instance.Push(state, (T)value);
    }
}
