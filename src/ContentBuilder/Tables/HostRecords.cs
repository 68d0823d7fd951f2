using System.Reflection;
using System.Text.Json.Nodes;
using GameHost;
using SafeType;

namespace ContentBuilder;

/// <summary>For scripts in the builder: from which entries of their tables the host makes its records.</summary>
internal static class HostRecords
{
    /// <summary>The names by which "Checks.lua" knows the types.</summary>
    private static readonly Dictionary<Type, string> Types = new()
    {
        [typeof(int)] = "whole",
        [typeof(SafeInt)] = "whole",
        [typeof(float)] = "number",
        [typeof(SafeFloat)] = "number",
        [typeof(string)] = "text",
        [typeof(bool)] = "flag",
    };

    /// <summary>
    /// The entries of a record with their types, { "hp": "whole", "speed": "number", … }. They are called by the keys of its fields; a record
    /// without keys is filled by the names of its fields.
    /// </summary>
    public static JsonObject Fields(string record)
    {
        var type = typeof(SourceKeyAttribute).Assembly.GetExportedTypes().FirstOrDefault(type => type.Name == record)
            ?? throw new ArgumentException($"the host has no record \"{record}\"");
        var fields = type.GetFields(BindingFlags.Public | BindingFlags.Instance).Where(f => Types.ContainsKey(f.FieldType)).ToArray();
        var hasKeys = fields.Any(f => f.IsDefined(typeof(SourceKeyAttribute)));
        var entries = new JsonObject();
        foreach (var field in fields)
            if ((hasKeys ? field.GetCustomAttribute<SourceKeyAttribute>()?.Name : field.Name) is { } name)
                entries[name] = Types[field.FieldType];
        return entries;
    }
}
