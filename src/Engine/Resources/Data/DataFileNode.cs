using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// A value in a hand-written data file: JSON with comments and trailing commas. Each value knows its position, so that errors can name file
/// and line.
/// </summary>
public sealed class DataFileNode
{
    private static readonly JsonReaderOptions Format = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    private readonly RawDataFileContent content;
    private readonly int offset;
    private readonly string text;

    private DataFileNode(
        RawDataFileContent content, string key, int offset, DataFileNodeKind kind, string text = "",
        IReadOnlyList<DataFileNode>? items = null)
    {
        this.content = content;
        Key = key;
        this.offset = offset;
        Kind = kind;
        this.text = text;
        Items = items ?? [];
    }

    public DataFileNodeKind Kind { get; }

    /// <summary>Name of the value in its group; empty for an item of a list.</summary>
    public string Key { get; }

    /// <summary>Items of a list or members of a group, in the order of the file.</summary>
    public IReadOnlyList<DataFileNode> Items { get; }

    public string Text => Kind == DataFileNodeKind.Text ? text : throw ExpectedError("a text");

    public float Number => (float)PreciseNumber;

    public double PreciseNumber =>
        Kind == DataFileNodeKind.Number ? double.Parse(text, CultureInfo.InvariantCulture) : throw ExpectedError("a number");

    public int Integer =>
        Kind == DataFileNodeKind.Number && int.TryParse(text, out var whole) ? whole : throw ExpectedError("a whole number");

    public bool Flag => Kind == DataFileNodeKind.Flag ? text == "true" : throw ExpectedError("true or false");

    /// <summary>A required member. Throws an error with file and line if it is missing.</summary>
    public DataFileNode this[string key] => Find(key) ?? throw Error($"\"{key}\" is missing");

    /// <summary>Parses the JSON text of a data file and returns its root value. The file's name is only used in error messages.</summary>
    /// <exception cref="DataFileFormatException">The text is not valid JSON.</exception>
    public static DataFileNode Parse(string file, byte[] utf8)
    {
        var content = new RawDataFileContent(file, utf8);
        var reader = new Utf8JsonReader(utf8, Format);
        try
        {
            reader.Read();
            var root = Read(content, "", ref reader);
            reader.Read();
            return root;
        }
        catch (JsonException exception)
        {
            var problem = exception.Message.Split(" LineNumber:")[0];
            throw new DataFileFormatException(file, (int)(exception.LineNumber ?? 0) + 1, problem);
        }
    }

    public DataFileNode? Find(string key)
    {
        foreach (var item in Items)
            if (item.Key == key)
                return item;
        return null;
    }

    /// <summary>
    /// Throws an exception with file and line if this group has a member that is not among the given names.
    /// Usually that is a typing mistake.
    /// </summary>
    public void AllowOnly(params ReadOnlySpan<string> keys)
    {
        foreach (var item in Items)
            if (!keys.Contains(item.Key))
                throw item.Error($"\"{item.Key}\" is none of {string.Join(", ", keys)}");
    }

    /// <summary>Creates an exception that names the position of this value.</summary>
    public DataFileFormatException Error(string problem) => content.Error(offset, problem);

    private static DataFileNode Read(RawDataFileContent content, string key, ref Utf8JsonReader reader)
    {
        var offset = (int)reader.TokenStartIndex;
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                var members = new List<DataFileNode>();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    var (name, start) = (GetText(content, reader), (int)reader.TokenStartIndex);
                    if (members.Exists(member => member.Key == name))
                        throw content.Error(start, $"there already is a \"{name}\" in this group");
                    reader.Read();
                    members.Add(Read(content, name, ref reader));
                }
                return new DataFileNode(content, key, offset, DataFileNodeKind.Group, items: members);
            case JsonTokenType.StartArray:
                var items = new List<DataFileNode>();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                    items.Add(Read(content, "", ref reader));
                return new DataFileNode(content, key, offset, DataFileNodeKind.List, items: items);
            case JsonTokenType.String:
                return new DataFileNode(content, key, offset, DataFileNodeKind.Text, GetText(content, reader));
            case JsonTokenType.Number:
                return new DataFileNode(
                    content, key, offset, DataFileNodeKind.Number, System.Text.Encoding.ASCII.GetString(reader.ValueSpan));
            case JsonTokenType.Null:
                return new DataFileNode(content, key, offset, DataFileNodeKind.Null);
            default:
                return new DataFileNode(content, key, offset, DataFileNodeKind.Flag, reader.GetBoolean() ? "true" : "false");
        }
    }

    private static string GetText(RawDataFileContent content, Utf8JsonReader reader)
    {
        try
        {
            return reader.GetString()!;
        }
        catch (InvalidOperationException)
        {
            throw content.Error((int)reader.TokenStartIndex, "the file must be saved as UTF-8");
        }
    }

    private DataFileFormatException ExpectedError(string what) =>
        Error(Key.Length == 0 ? $"{what} is expected here" : $"\"{Key}\" must be {what}");

    private sealed record RawDataFileContent(string File, byte[] Utf8)
    {
        public DataFileFormatException Error(int offset, string problem) =>
            new(File, Utf8.AsSpan(0, offset).Count((byte)'\n') + 1, problem);
    }
}
