using System.Collections;
using System.Reflection;
using static Lua.LuaJit;

namespace Lua;

/// <summary>What makes the host's lists and dictionaries handy in scripts.</summary>
internal static class Collections
{
    /// <summary>A script reads a missing entry of a dictionary as nil, as it would in its own tables.</summary>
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

    /// <summary>Pushes one table of all keys and values in turn; the keys of a list are its places from 0 on.</summary>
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
