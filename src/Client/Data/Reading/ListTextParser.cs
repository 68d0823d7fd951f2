namespace GameHost;

/// <summary>Lists that the tables hold as one text, separated by commas. Empty items are left out; "0" alone is an empty list.</summary>
public static class ListTextParser
{
    public static IEnumerable<int> Ints(string? text) => Items(text).Select(RecordTextParser.Int);

    public static IEnumerable<float> Floats(string? text) => Items(text).Select(RecordTextParser.Float);

    private static string[] Items(string? text) =>
        text is null or "0" ? [] : text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
}
