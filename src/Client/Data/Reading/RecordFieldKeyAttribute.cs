namespace GameHost;

/// <summary>
/// Names the entry of a JSON object or script table that a field is read from. If <see cref="Element"/> is set, the entry is an array, and
/// the field is read from that element, counted from 0.
/// </summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = false)]
public sealed class RecordFieldKeyAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    public int Element { get; init; } = -1;

    /// <summary>Whether the source must have this entry. If it is missing, reading the record throws an exception.</summary>
    public bool Required { get; init; }
}
