namespace GameHost;

/// <summary>Parses comma-separated lists from tables. Empty items are skipped, and the text "0" is an empty list.</summary>
public static class CommaSeparatedListParser
{
    public static IEnumerable<int> Ints(string? text) => Items(text).Select(FieldValueParser.Int);

    public static IEnumerable<float> Floats(string? text) => Items(text).Select(FieldValueParser.Float);

    private static string[] Items(string? text) =>
        text is null or "0" ? [] : text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
}
