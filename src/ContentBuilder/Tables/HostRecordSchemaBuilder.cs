using System.Reflection;
using System.Text.Json.Nodes;
using GameHost;
using SafeType;

namespace ContentBuilder;

/// <summary>Lists the fields of the host's records for the scripts of the builder, which check tables against them.</summary>
internal static class HostRecordSchemaBuilder
{
    /// <summary>The types that fields of records can have, with the names that "Checks.lua" uses for them.</summary>
    private static readonly Dictionary<Type, string> TypeNames = new()
    {
        [typeof(int)] = "whole",
        [typeof(SafeInt)] = "whole",
        [typeof(float)] = "number",
        [typeof(SafeFloat)] = "number",
        [typeof(string)] = "text",
        [typeof(bool)] = "flag",
    };

    /// <summary>
    /// Returns the keys with which a table row fills the record of this class name, and their types, such as
    /// { "hp": "whole", "speed": "number" }. The keys are the names in <see cref="RecordFieldKeyAttribute"/>, or, for a record without this
    /// attribute, the names of the fields.
    /// </summary>
    public static JsonObject Fields(string record)
    {
        var type = typeof(RecordFieldKeyAttribute).Assembly.GetExportedTypes().FirstOrDefault(type => type.Name == record)
            ?? throw new ArgumentException($"the host has no record \"{record}\"");
        var fields = type.GetFields(BindingFlags.Public | BindingFlags.Instance).Where(f => TypeNames.ContainsKey(f.FieldType)).ToArray();
        var hasKeys = fields.Any(f => f.IsDefined(typeof(RecordFieldKeyAttribute)));
        var entries = new JsonObject();
        foreach (var field in fields)
            if ((hasKeys ? field.GetCustomAttribute<RecordFieldKeyAttribute>()?.Name : field.Name) is { } name)
                entries[name] = TypeNames[field.FieldType];
        return entries;
    }
}
