using System.Numerics;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace GameHost;

/// <summary>
/// Serialises plain records: their public fields, by name and in declaration order. Null strings are written as "". When reading, a missing
/// key or a null string keeps the value set by the constructor. Records can implement IJsonOnSerializing or IJsonOnDeserialized.
/// </summary>
public static class RecordJsonSerializer
{
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyFields = true,
        Encoder = MinimalJsonStringEscaper.Instance,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { SelectFields } },
    };

    public static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), Options);

    public static byte[] WriteUtf8(object record) => JsonSerializer.SerializeToUtf8Bytes(record, record.GetType(), Options);

    public static JsonNode? ToTree(object record) => JsonText.Parse(WriteUtf8(record));

    /// <summary>Reads a record from JSON in a string.</summary>
    /// <exception cref="JsonException">The text is not valid JSON or does not match the record.</exception>
    public static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, Options) ?? throw Nothing<T>();

    /// <summary>Reads a record from JSON in UTF-8 text.</summary>
    /// <exception cref="JsonException">The text is not valid JSON or does not match the record.</exception>
    public static T Read<T>(ReadOnlySpan<byte> utf8) => JsonSerializer.Deserialize<T>(utf8, Options) ?? throw Nothing<T>();

    /// <summary>Reads a record from JSON in a stream of UTF-8 text.</summary>
    /// <exception cref="JsonException">The text is not valid JSON or does not match the record.</exception>
    public static T Read<T>(Stream utf8) => JsonSerializer.Deserialize<T>(utf8, Options) ?? throw Nothing<T>();

    private static JsonException Nothing<T>() => new($"The JSON text is null and contains no {typeof(T).Name}.");

    private static void SelectFields(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object)
            return;
        for (var i = type.Properties.Count - 1; i >= 0; i--)
        {
            var member = type.Properties[i];
            if (member.AttributeProvider is not FieldInfo)
                type.Properties.RemoveAt(i);
            else if (member.PropertyType == typeof(string))
                WriteNullAsEmpty(member);
            else if (type.Type.Namespace == typeof(Vector3).Namespace)
                member.Name = member.Name.ToLowerInvariant();
        }
    }

    private static void WriteNullAsEmpty(JsonPropertyInfo text)
    {
        if (text.Get is { } get)
            text.Get = record => get(record) ?? "";
        if (text.Set is not { } set)
            return;
        text.Set = (record, value) =>
        {
            if (value is not null)
                set(record, value);
        };
    }
}
