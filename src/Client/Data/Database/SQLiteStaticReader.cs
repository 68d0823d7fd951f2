namespace GameHost;

/// <summary>
/// Reads the configuration tables for the scripts: choose rows, step through them, and take their columns one after the other.
/// Column 0 of a row is its number in the table, from 1; scripts ask for rows from 0.
/// </summary>
public sealed class SQLiteStaticReader
{
    private readonly Dictionary<string, string> comboKey = [];
    private SQLite? connection;
    private string table = "";
    private int column;

    /// <summary>Always gives a reader; without a database it reads nothing.</summary>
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

    /// <summary>Makes the rows from <paramref name="index"/> to index + num ready, both included.</summary>
    public bool PreReadAtIndex(string tableName, int index, int num) =>
        Query($"select rowid, * from {QuoteIdentifier(tableName)} where rowid between {index + 1L} and {index + 1L + num}");

    /// <summary>Goes to the first row with this value.</summary>
    public bool ReadByKey(string tableName, string keyName, string keyValue) =>
        ReadByComboKey(tableName, new Dictionary<string, string> { [keyName] = keyValue }) && ReadNextRow();

    public void AddComboKey(string key, string value) => comboKey[key] = value;

    /// <summary>Makes the rows ready that match all the keys added before, and forgets the keys.</summary>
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

    /// <summary>The row's number, as long as no column was read; −1 afterwards.</summary>
    public int GetRow() => column == 0 ? NextIntColumn() : -1;

    public int NextIntColumn() => HasColumn ? connection!.ColumnInt(column++) : 0;

    public long NextLongColumn() => HasColumn ? connection!.ColumnLong(column++) : 0;

    public double NextDoubleColumn() => HasColumn ? connection!.ColumnDouble(column++) : 0;

    public string NextTextColumn() => HasColumn ? connection!.ColumnText(column++) ?? "" : "";

    public int ColumnCount() => connection?.ColumnCount() ?? 0;

    private bool HasColumn => column < ColumnCount();

    /// <summary>Names come from scripts: as identifiers they can name a table or column and nothing else.</summary>
    private static string QuoteIdentifier(string name) => $"`{name.Replace("`", "``")}`";

    private bool Query(string sql, params IEnumerable<string> values)
    {
        column = 0;
        return connection?.Prepare(sql, values) ?? false;
    }
}
