namespace GameHost;

/// <summary>
/// Reads configuration tables for scripts: select rows, step through them, and read their columns in order. Column 0 is the row number,
/// counted from 1; the index parameters count from 0.
/// </summary>
public sealed class SQLiteStaticReader
{
    private readonly Dictionary<string, string> comboKey = [];
    private SQLite? connection;
    private string table = "";
    private int column;

    /// <summary>Always returns a reader. Without a database it returns no rows.</summary>
    public static SQLiteStaticReader Create(string pathOrName)
    {
        var reader = new SQLiteStaticReader();
        reader.Init(pathOrName);
        return reader;
    }

    public bool Init(string pathOrName)
    {
        connection = SQLite.Create(pathOrName);
        return connection is not null;
    }

    public void Close()
    {
        connection?.Close();
        connection = null;
    }

    public bool OpenTable(string tableName)
    {
        connection?.Finalized();
        table = tableName;
        return connection is not null;
    }

    public int GetTableRowCount() => Query($"select count(*) from {QuoteIdentifier(table)}") && ReadNextRow() ? NextIntColumn() : 0;

    public bool ReadAtIndex(string tableName, int index) =>
        Query($"select rowid, * from {QuoteIdentifier(tableName)} where rowid = {index + 1L}") && ReadNextRow();

    /// <summary>Selects the rows from <paramref name="index"/> to index + num, both inclusive.</summary>
    public bool PreReadAtIndex(string tableName, int index, int num) =>
        Query($"select rowid, * from {QuoteIdentifier(tableName)} where rowid between {index + 1L} and {index + 1L + num}");

    /// <summary>Moves to the first row with this value.</summary>
    public bool ReadByKey(string tableName, string keyName, string keyValue) =>
        ReadByComboKey(tableName, new Dictionary<string, string> { [keyName] = keyValue }) && ReadNextRow();

    public void AddComboKey(string key, string value) => comboKey[key] = value;

    /// <summary>Selects the rows that match all added keys, and clears the keys.</summary>
    public bool ReadByComboKeyEnd(string tableName)
    {
        var isReady = ReadByComboKey(tableName, comboKey);
        comboKey.Clear();
        return isReady;
    }

    public bool ReadByComboKey(string tableName, Dictionary<string, string> comboKey)
    {
        var conditions = string.Join(" and ", comboKey.Keys.Select(key => $"{QuoteIdentifier(key)} = ?"));
        return Query($"select rowid, * from {QuoteIdentifier(tableName)} where {conditions}", comboKey.Values);
    }

    public bool ReadNextRow()
    {
        column = 0;
        return connection?.Step() ?? false;
    }

    /// <summary>Returns the row number and moves to the next column; returns −1 if a column was read before.</summary>
    public int GetRow() => column == 0 ? NextIntColumn() : -1;

    public int NextIntColumn() => HasColumn ? connection!.ColumnInt(column++) : 0;

    public long NextLongColumn() => HasColumn ? connection!.ColumnLong(column++) : 0;

    public double NextDoubleColumn() => HasColumn ? connection!.ColumnDouble(column++) : 0;

    public string NextTextColumn() => HasColumn ? connection!.ColumnText(column++) ?? "" : "";

    public int ColumnCount() => connection?.ColumnCount() ?? 0;

    private bool HasColumn => column < ColumnCount();

    /// <summary>Quotes the name of a table or column that a script has passed, so that it cannot change the SQL statement.</summary>
    private static string QuoteIdentifier(string name) => $"`{name.Replace("`", "``")}`";

    private bool Query(string sql, params IEnumerable<string> values)
    {
        column = 0;
        return connection?.Prepare(sql, values) ?? false;
    }
}
