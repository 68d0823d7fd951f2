using System.Globalization;
using System.Text.Json;

namespace Engine;

public enum DataNodeKind { Null, Flag, Number, Text, List, Group }

/// <summary>
/// A value in a hand-written data file: JSON with comments and trailing commas. Each value knows its position, so that errors can name file
/// and line.
/// </summary>
public sealed class DataNode
{
    private static readonly JsonReaderOptions Format = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    private readonly DataFileSource source;
    private readonly int offset;
    private readonly string text;

    private DataNode(DataFileSource source, string key, int offset, DataNodeKind kind,
        string text = "", IReadOnlyList<DataNode>? items = null) =>
        (this.source, Key, this.offset, Kind, this.text, Items) = (source, key, offset, kind, text, items ?? []);

    public DataNodeKind Kind { get; }

    /// <summary>Name of the value in its group; empty for an item of a list.</summary>
    public string Key { get; }

    /// <summary>Items of a list or members of a group, in the order of the file.</summary>
    public IReadOnlyList<DataNode> Items { get; }

    public string Text => Kind == DataNodeKind.Text ? text : throw ExpectedError("a text");

    public float Number => (float)PreciseNumber;

    public double PreciseNumber =>
        Kind == DataNodeKind.Number ? double.Parse(text, CultureInfo.InvariantCulture) : throw ExpectedError("a number");

    public int Integer => Kind == DataNodeKind.Number && int.TryParse(text, out var whole) ? whole : throw ExpectedError("a whole number");

    public bool Flag => Kind == DataNodeKind.Flag ? text == "true" : throw ExpectedError("true or false");

    /// <summary>A required member. Throws an error with file and line if it is missing.</summary>
    public DataNode this[string key] => Find(key) ?? throw Error($"\"{key}\" is missing");

    /// <summary>Parses the JSON text of a data file and returns its root value. The file's name is only used in error messages.</summary>
    /// <exception cref="DataFormatException">The text is not valid JSON.</exception>
    public static DataNode Parse(string file, byte[] utf8)
    {
        var source = new DataFileSource(file, utf8);
        var reader = new Utf8JsonReader(utf8, Format);
        try
        {
            reader.Read();
            var root = Read(source, "", ref reader);
            reader.Read();
            return root;
        }
        catch (JsonException exception)
        {
            var problem = exception.Message.Split(" LineNumber:")[0];
            throw new DataFormatException(file, (int)(exception.LineNumber ?? 0) + 1, problem);
        }
    }

    public DataNode? Find(string key)
    {
        foreach (var item in Items)
            if (item.Key == key)
                return item;
        return null;
    }

    /// <summary>
    /// Throws an exception with file and line if this group has a member that is not among the given names. Usually that is a typing
    /// mistake.
    /// </summary>
    public void AllowOnly(params ReadOnlySpan<string> keys)
    {
        foreach (var item in Items)
            if (!keys.Contains(item.Key))
                throw item.Error($"\"{item.Key}\" is none of {string.Join(", ", keys)}");
    }

    /// <summary>Creates an exception that names the position of this value.</summary>
    public DataFormatException Error(string problem) => source.Error(offset, problem);

    private static DataNode Read(DataFileSource source, string key, ref Utf8JsonReader reader)
    {
        var offset = (int)reader.TokenStartIndex;
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                var members = new List<DataNode>();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    var (name, start) = (GetText(source, reader), (int)reader.TokenStartIndex);
                    if (members.Exists(member => member.Key == name))
                        throw source.Error(start, $"there already is a \"{name}\" in this group");
                    reader.Read();
                    members.Add(Read(source, name, ref reader));
                }
                return new DataNode(source, key, offset, DataNodeKind.Group, items: members);
            case JsonTokenType.StartArray:
                var items = new List<DataNode>();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                    items.Add(Read(source, "", ref reader));
                return new DataNode(source, key, offset, DataNodeKind.List, items: items);
            case JsonTokenType.String:
                return new DataNode(source, key, offset, DataNodeKind.Text, GetText(source, reader));
            case JsonTokenType.Number:
                return new DataNode(source, key, offset, DataNodeKind.Number, System.Text.Encoding.ASCII.GetString(reader.ValueSpan));
            case JsonTokenType.Null:
                return new DataNode(source, key, offset, DataNodeKind.Null);
            default:
                return new DataNode(source, key, offset, DataNodeKind.Flag, reader.GetBoolean() ? "true" : "false");
        }
    }

    private static string GetText(DataFileSource source, Utf8JsonReader reader)
    {
        try
        {
            return reader.GetString()!;
        }
        catch (InvalidOperationException)
        {
            throw source.Error((int)reader.TokenStartIndex, "the file must be saved as UTF-8");
        }
    }

    private DataFormatException ExpectedError(string what) =>
        Error(Key.Length == 0 ? $"{what} is expected here" : $"\"{Key}\" must be {what}");

    private sealed record DataFileSource(string File, byte[] Utf8)
    {
        public DataFormatException Error(int offset, string problem) => new(File, Utf8.AsSpan(0, offset).Count((byte)'\n') + 1, problem);
    }
}
