using System.Collections;
using System.Reflection;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Support for the host's lists and dictionaries in scripts.</summary>
internal static class Collections
{
    /// <summary>
    /// Creates the script method that reads a dictionary's entries. A missing entry is nil, as in a Lua table. Returns null if the type is
    /// not a dictionary.
    /// </summary>
    public static ScriptMember? EntryReader(Type type)
    {
        var dictionary = type.GetInterfaces()
            .FirstOrDefault(i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IReadOnlyDictionary<,>));
        if (dictionary is null)
            return null;
        var read = typeof(Collections).GetMethod(nameof(ReadEntry), BindingFlags.NonPublic | BindingFlags.Static)!;
        return new ScriptMember(ScriptMemberKind.Method,
            read.MakeGenericMethod(dictionary.GetGenericArguments()).CreateDelegate<MemberAccessor>());
    }

    /// <summary>
    /// Pushes a Lua array with the keys and values of a host collection in turn. The keys of a list are its indices from 0.
    /// </summary>
    public static int ListEntries(LuaState state)
    {
        var collection = (IEnumerable)state.Target<IEnumerable>();
        lua_createtable(state.Running, 0, 0);
        var slot = 0;
        if (collection is IDictionary dictionary)
        {
            for (var entry = dictionary.GetEnumerator(); entry.MoveNext();)
                Append(entry.Key, entry.Value);
            return 1;
        }
        foreach (var item in collection)
            Append(slot / 2, item);
        return 1;

        void Append(object key, object? value)
        {
            state.Push(key);
            lua_rawseti(state.Running, -2, ++slot);
            state.Push(value);
            lua_rawseti(state.Running, -2, ++slot);
        }
    }

    private static int ReadEntry<TKey, TValue>(LuaState state)
    {
        var dictionary = (IReadOnlyDictionary<TKey, TValue>)state.Target<IReadOnlyDictionary<TKey, TValue>>();
        if (dictionary.TryGetValue(state.Argument<TKey>(2, "key"), out var value))
            state.Push(value);
        else
            lua_pushnil(state.Running);
        return 1;
    }
}
