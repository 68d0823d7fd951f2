namespace GameHost;

/// <summary>Source of the values of a record's fields: a server message or a script table.</summary>
public interface IRecordFieldSource
{
    /// <summary>
    /// Returns the value under a key as text, with numbers in the invariant culture; null if there is none. If <paramref name="element"/>
    /// is not −1, the value is an array, and its element at this index, counted from 0, is returned.
    /// </summary>
    string? Text(string key, int element = -1);
}
