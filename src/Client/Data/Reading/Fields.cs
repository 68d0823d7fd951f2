using System.Linq.Expressions;
using System.Reflection;

namespace GameHost;

/// <summary>
/// Reads records from messages and script tables. What feeds a field stands beside it as its <see cref="KeyAttribute"/>;
/// numbers are parsed from their text, so that 5 and "5" are the same.
/// </summary>
public static class Fields<T> where T : class
{
    private delegate void Setter(T record, string text);

    private static readonly Entry[] Entries =
        [.. typeof(T).GetFields(BindingFlags.Public | BindingFlags.Instance).SelectMany(Describe)];

    /// <summary>Sets the fields whose entries are present and leaves the others as they are.</summary>
    public static T Read(T record, IRecordSource source)
    {
        foreach (var entry in Entries)
        {
            if (source.Text(entry.Key.Name, entry.Key.Element) is { } text)
                entry.Set(record, text);
            else if (entry.Key.Required)
                throw new FormatException($"{typeof(T).Name}: \"{entry.Key.Name}\" is missing");
        }
        return record;
    }

    /// <summary>Sets every field that has a key; those whose entries are absent or empty become 0, false or the empty text.</summary>
    public static T ReadWhole(T record, IRecordSource source)
    {
        foreach (var entry in Entries)
            entry.Set(record, source.Text(entry.Key.Name, entry.Key.Element) is { Length: > 0 } text ? text : entry.Blank);
        return record;
    }

    private static IEnumerable<Entry> Describe(FieldInfo field)
    {
        if (field.GetCustomAttribute<KeyAttribute>() is not { } key)
            yield break;
        var parse = RecordText.ParserOf(field.FieldType);
        var record = Expression.Parameter(typeof(T));
        var text = Expression.Parameter(typeof(string));
        var assign = Expression.Assign(Expression.Field(record, field), Expression.Call(parse, text));
        var set = Expression.Lambda<Setter>(assign, record, text).Compile();
        yield return new Entry(key, (target, value) => SetNamed(set, key, target, value), field.FieldType == typeof(string) ? "" : "0");
    }

    private static void SetNamed(Setter set, KeyAttribute key, T record, string text)
    {
        try
        {
            set(record, text);
        }
        catch (Exception failure) when (failure is FormatException or OverflowException)
        {
            throw new FormatException($"{typeof(T).Name}: \"{key.Name}\" cannot be \"{text}\"", failure);
        }
    }

    private readonly record struct Entry(KeyAttribute Key, Setter Set, string Blank);
}
