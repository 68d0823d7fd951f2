using System.Reflection;

namespace GameHost;

/// <summary>
/// Reads records from messages and script tables. What feeds a field stands beside it as its <see cref="KeyAttribute"/>;
/// numbers are parsed from their text, so that 5 and "5" are the same.
/// </summary>
public static class Fields<T> where T : class
{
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
        yield return new Entry(key, field, RecordText.ParserOf(field.FieldType), field.FieldType == typeof(string) ? "" : "0");
    }

    private readonly record struct Entry(KeyAttribute Key, FieldInfo Field, Func<string, object> Parse, string Blank)
    {
        public void Set(T record, string text)
        {
            try
            {
                Field.SetValue(record, Parse(text));
            }
            catch (Exception failure) when (failure is FormatException or OverflowException)
            {
                throw new FormatException($"{typeof(T).Name}: \"{Key.Name}\" cannot be \"{text}\"", failure);
            }
        }
    }
}
