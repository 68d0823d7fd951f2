using System.Collections;
using System.Reflection;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Support for the host's lists and dictionaries in scripts.</summary>
internal static class Collections
{
    /// <summary>
    /// Creates the script method "[]", which returns a dictionary's value for a key, or nil if the key is missing. Returns null if the type
    /// is not a dictionary.
    /// </summary>
    public static ScriptVisibleMember? EntryReader(Type type)
    {
        var dictionary = type.GetInterfaces()
            .FirstOrDefault(i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IReadOnlyDictionary<,>));
        if (dictionary is null)
            return null;
        var read = typeof(Collections).GetMethod(nameof(ReadEntry), BindingFlags.NonPublic | BindingFlags.Static)!;
        return new ScriptVisibleMember(ScriptVisibleMemberKind.Method,
            read.MakeGenericMethod(dictionary.GetGenericArguments()).CreateDelegate<HostFunctionBody>());
    }

    /// <summary>
    /// Host function that gives scripts all entries of a host collection as one Lua array: key, value, key, value and so on. For a list,
    /// the keys are the indices from 0. The C# return value is the number of Lua results.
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
