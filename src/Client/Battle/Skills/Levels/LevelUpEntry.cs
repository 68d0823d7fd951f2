namespace GameHost;

/// <summary>
/// One entry of the text by which a skill rises with its levels, while it is read: marks with an id each, then the field and the
/// amount, as in "uid:101:toAttributes:attributesid:6:percent:0.01". The marks must stand in the order in which they are taken.
/// </summary>
internal struct LevelUpEntry(string text)
{
    public string Remaining { get; private set; } = text;

    /// <summary>The id behind the last such mark, 0 without one. What stands before the mark is lost.</summary>
    public int TakeId(string mark)
    {
        var start = Remaining.LastIndexOf(mark, StringComparison.Ordinal);
        if (start < 0)
            return 0;
        var id = Remaining[(start + mark.Length)..];
        var end = id.IndexOf(':');
        if (end < 0)
            throw new FormatException($"nothing follows \"{mark}{id}\"");
        Remaining = id[(end + 1)..];
        return RecordTextParser.Int(id[..end]);
    }

    /// <summary>The field and the amount at the end; null when there is no amount.</summary>
    public readonly (string Field, string Amount)? TakeField()
    {
        var colon = Remaining.LastIndexOf(':');
        return colon < 0 ? null : (Remaining[..colon], Remaining[(colon + 1)..]);
    }
}
