/*
 * Pins down how JSON is read and written at two levels. JsonText handles loose nodes, whose
 * members are fetched with the lenient Read or the strict Required. RecordJsonSerializer maps
 * whole objects by their public fields, for which Sheet and Entry serve as samples.
 */
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using GameHost;
using Xunit;

public sealed class JsonTests
{
    [Fact]
    public void Repeated_keys_keep_the_first_position_and_the_last_value() =>
        Assert.Equal("""{"a":3,"b":2}""", JsonText.Write(JsonText.Parse("""{ "a": 1, "b": 2, "a": 3 }""")));

    [Fact]
    public void Writes_characters_unescaped()
    {
        var node = new JsonObject { ["名"] = "战 😀 é <>&'/\u2028\u007f \"\\\n\u0001" };
        var text = JsonText.Write(node);
        // The prefix ends before the quote, since the quote, backslash and control characters have
        // to be escaped in JSON. The round trip below covers those.
        Assert.StartsWith("{\"名\":\"战 😀 é <>&'/\u2028\u007f ", text);
        Assert.Equal("战 😀 é <>&'/\u2028\u007f \"\\\n\u0001", (string?)JsonText.Parse(text)!["名"]);
    }

    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("{} x")]
    [InlineData("{}{}")]
    [InlineData("{'a':1}")]
    public void Rejects_invalid_JSON(string text) => Assert.ThrowsAny<JsonException>(() => JsonText.Parse(text));

    [Theory]
    [InlineData("7", "7", 7)]
    [InlineData("7.0", "7", 7)]
    [InlineData("\"12\"", "12", 12)]
    [InlineData("7.50", "7.5", null)]
    [InlineData("true", "True", null)]
    [InlineData("{}", "JSON object", null)]
    [InlineData("[1]", "JSON array", null)]
    public void Numbers_are_parsed_from_text(string json, string text, int? number)
    {
        // With two dollar signs, only the double braces mark the placeholder. The text 7.50 thus
        // gives {"x":7.50}, which reads as "7.5" and is refused as a whole number.
        var data = (JsonObject)JsonText.Parse($$"""{"x":{{json}}}""")!;
        Assert.Equal(text, data.Read<string>("x"));
        if (number is { } expected)
            Assert.Equal(expected, data.Read<int>("x"));
        else
            Assert.Throws<FormatException>(() => data.Read<int>("x"));
    }

    [Fact]
    public void Missing_and_null_members_read_as_defaults_unless_required()
    {
        var data = (JsonObject)JsonText.Parse("""{"no":null,"text":"5","whole":5,"part":5.0}""")!;
        Assert.Equal(0, data.Read<int>("no") + data.Read<int>("absent"));
        Assert.Null(data.Read<string>("no"));
        Assert.Equal(5, data.Required<int>("whole"));
        // Required accepts neither text nor a fraction part: "5" and 5.0 both throw, although Read
        // would convert such values.
        foreach (var key in new[] { "no", "absent", "text", "part" })
            Assert.ThrowsAny<Exception>(() => data.Required<int>(key));
    }

    [Fact]
    public void Null_strings_in_records_count_as_absent()
    {
        var record = RecordJsonSerializer.Read<ResManager.AppInfo>("""{"appVersion":null,"targetVersion":null}""");
        // A null leaves the field's initial value in place, here "1.0" and the empty string.
        Assert.Equal(("1.0", ""), (record.appVersion, record.targetVersion));
    }

    public enum Kind { None, Second }

    public sealed class Entry
    {
        public string? name;
        public Vector3 place;
    }

    public sealed class Sheet
    {
        /// <summary>
        /// The initial values differ from 0 and None, so a reader that reset absent fields would be
        /// noticed.
        /// </summary>
        public long size = 5;
        public Kind kind = Kind.Second;
        public string? note;
        public List<Entry> entries = [new() { name = "甲", place = new Vector3(1, 2.5f, 3) }];
        public bool ready;
        /// <summary>
        /// This private field and the property that uses it must not appear in the written text.
        /// </summary>
        private readonly int hidden = 1;

        public int Doubled => hidden * 2;
    }

    /// <summary>
    /// The enum is written as its number 1 and the null note as an empty string.
    /// </summary>
    [Fact]
    public void Records_are_written_as_public_fields_in_order() => Assert.Equal(
        """{"size":5,"kind":1,"note":"","entries":[{"name":"甲","place":{"x":1,"y":2.5,"z":3}}],"ready":false}""",
        RecordJsonSerializer.Write(new Sheet()));

    [Fact]
    public void Absent_keys_keep_default_values()
    {
        var read = RecordJsonSerializer.Read<Sheet>("""{"ready":true,"unknown":[],"entries":[{"place":{"y":4}}]}""");
        // Only ready was in the text, so size and kind keep their initial values. The unknown key
        // is skipped.
        Assert.Equal((5, Kind.Second, true), (read.size, read.kind, read.ready));
        // The list that was read replaces the initial entry instead of extending it, hence a
        // single element.
        Assert.Equal(new Vector3(0, 4, 0), Assert.Single(read.entries).place);
    }
}
