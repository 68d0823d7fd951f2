namespace GameHost;

/// <summary>Source of a record's values: a server message or a script table.</summary>
public interface IFieldValueSource
{
    /// <summary>
    /// Returns the value of an entry, or of one element of an array entry, as text; null if it does not exist. Numbers use the invariant
    /// culture.
    /// </summary>
    string? Text(string key, int element = -1);
}
