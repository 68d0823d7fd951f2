namespace GameHost;

/// <summary>Where a record's values come from: a server message or a script table.</summary>
public interface IRecordSource
{
    /// <summary>
    /// The value of an entry, or of one element of an array entry, as text; numbers are written as people write them.
    /// Null when there is none.
    /// </summary>
    string? Text(string key, int element = -1);
}
