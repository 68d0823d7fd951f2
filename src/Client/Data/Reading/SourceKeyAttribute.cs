namespace GameHost;

/// <summary>
/// Names the entry of a JSON object or a script table that feeds a field. With <see cref="Element"/> the entry is an
/// array and the field takes that element of it, counted from 0.
/// </summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = false)]
public sealed class SourceKeyAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    public int Element { get; init; } = -1;

    /// <summary>An absent entry is an error of the data, also where others may be missing.</summary>
    public bool Required { get; init; }
}
