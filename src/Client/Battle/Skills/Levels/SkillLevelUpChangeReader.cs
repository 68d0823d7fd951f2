namespace GameHost;

/// <summary>
/// Reads one entry of a skill's level-up text: tags with an id each, then the field and the amount, as in
/// "uid:101:toAttributes:attributesid:6:percent:0.01". Tags must be read in the order in which they occur.
/// </summary>
internal struct SkillLevelUpChangeReader(string text)
{
    public string Remaining { get; private set; } = text;

    /// <summary>
    /// Returns the number after a tag such as "uid:", and removes the tag, the number and everything before them from the remaining text.
    /// Returns 0 if the tag is missing.
    /// </summary>
    public int ReadId(string tag)
    {
        var start = Remaining.LastIndexOf(tag, StringComparison.Ordinal);
        if (start < 0)
            return 0;
        var id = Remaining[(start + tag.Length)..];
        var end = id.IndexOf(':');
        if (end < 0)
            throw new FormatException($"the field is missing after \"{tag}{id}\"");
        Remaining = id[(end + 1)..];
        return FieldValueParser.Int(id[..end]);
    }

    /// <summary>
    /// Returns the name of the field to change and the amount, which end the entry. Call this after all tags have been read. Returns null
    /// if the entry contains no amount.
    /// </summary>
    public readonly (string Field, string Amount)? ReadField()
    {
        var colon = Remaining.LastIndexOf(':');
        return colon < 0 ? null : (Remaining[..colon], Remaining[(colon + 1)..]);
    }
}
