/*
 * Looks up one key in a host dictionary for a script: ReaderFor closes the generic Read over the
 * key and value types found by reflection and wraps it as a method member.
 */
namespace Lua;

/// <summary>A script reads a missing entry of a dictionary as nil, as it would in its own tables.</summary>
internal static class DictionaryEntries
{
    public static Member? ReaderFor(Type type)
    {
        // If the type implements several such interfaces, the first one found decides the key type
        // scripts must pass.
        var dictionary = type.GetInterfaces().FirstOrDefault(i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IReadOnlyDictionary<,>));
        return dictionary is null ? null : new Member(MemberKind.Method, typeof(DictionaryEntries)
            .GetMethod(nameof(Read), System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Static)!
            .MakeGenericMethod(dictionary.GetGenericArguments())
            .CreateDelegate<Accessor>());
    }

    private static int Read<TKey, TValue>(LuaState state)
    {
        var dictionary = (IReadOnlyDictionary<TKey, TValue>)state.Target<IReadOnlyDictionary<TKey, TValue>>();
        // The key is argument 2, as the dictionary is argument 1; a missing key gives nil instead
        // of throwing.
        if (dictionary.TryGetValue(state.Argument<TKey>(2, "key"), out var value))
            state.Push(value);
        else
            state.Push<object?>(null);
        return 1;
    }
}
