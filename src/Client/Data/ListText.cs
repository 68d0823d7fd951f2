namespace GameHost;

/// <summary>Lists that the tables hold as one text, separated by commas. A missing text and "0" are an empty list; empty items are left out.</summary>
public static class ListText
{
    public static IEnumerable<int> Ints(string? text) => Items(text).Select(RecordText.Int);

    public static IEnumerable<float> Floats(string? text) => Items(text).Select(RecordText.Float);

    private static string[] Items(string? text) =>
        text is null or "0" ? [] : text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
}
