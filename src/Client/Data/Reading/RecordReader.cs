using System.Reflection;

namespace GameHost;

/// <summary>
/// Reads records from messages and script tables. A field's <see cref="RecordFieldKeyAttribute"/> names its source entry. All values are
/// parsed from text, so 5 and "5" are equivalent.
/// </summary>
public static class RecordReader<T> where T : class
{
    private static readonly RecordFieldParser[] Entries =
        [.. typeof(T).GetFields(BindingFlags.Public | BindingFlags.Instance).SelectMany(Describe)];

    /// <summary>
    /// Sets those fields of a record for which the source has a value, leaves the others unchanged, and returns the record. Throws if a
    /// required value is missing.
    /// </summary>
    public static T Read(T record, IRecordFieldSource source)
    {
        foreach (var parser in Entries)
        {
            if (source.Text(parser.Key.Name, parser.Key.Element) is { } text)
                parser.Set(record, text);
            else if (parser.Key.Required)
                throw new FormatException($"{typeof(T).Name}: \"{parser.Key.Name}\" is missing");
        }
        return record;
    }

    /// <summary>
    /// Sets all fields of a record that have a <see cref="RecordFieldKeyAttribute"/>, and returns the record. Fields without a value in the
    /// source become 0, false or the empty string.
    /// </summary>
    public static T ReadAndReset(T record, IRecordFieldSource source)
    {
        foreach (var parser in Entries)
        {
            var text = source.Text(parser.Key.Name, parser.Key.Element);
            parser.Set(record, string.IsNullOrEmpty(text) ? parser.Blank : text);
        }
        return record;
    }

    private static IEnumerable<RecordFieldParser> Describe(FieldInfo field)
    {
        if (field.GetCustomAttribute<RecordFieldKeyAttribute>() is not { } key)
            yield break;
        var blank = field.FieldType == typeof(string) ? "" : "0";
        yield return new RecordFieldParser(key, field, FieldValueParser.ParserFor(field.FieldType), blank);
    }

    private readonly record struct RecordFieldParser(RecordFieldKeyAttribute Key, FieldInfo Field, Func<string, object> Parse, string Blank)
    {
        public void Set(T record, string text)
        {
            try
            {
                Field.SetValue(record, Parse(text));
            }
            catch (Exception exception) when (exception is FormatException or OverflowException)
            {
                throw new FormatException($"{typeof(T).Name}: invalid value \"{text}\" for \"{Key.Name}\"", exception);
            }
        }
    }
}
