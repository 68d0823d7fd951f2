using Engine;
using ResManager;
using SQLitePCL;

namespace GameHost;

/// <summary>
/// Read-only database connection with a single active query. Connections are shared by name: a new query of one reader ends the results of
/// any other reader of that database.
/// </summary>
public sealed class SQLite
{
    private static readonly PerGame<Dictionary<string, SQLite>> Open = new(() => []);

    private readonly string name;
    private sqlite3? database;
    private sqlite3_stmt? query;

    static SQLite() => Batteries_V2.Init();

    private SQLite(string name) => this.name = name;

    /// <summary>Returns the connection with this name, opening it if necessary; null if the database cannot be opened.</summary>
    public static SQLite? Create(string pathOrName)
    {
        if (Open.Value.TryGetValue(pathOrName, out var held))
            return held;
        var connection = new SQLite(pathOrName);
        return connection.TryOpen() ? Open.Value[pathOrName] = connection : null;
    }

    /// <summary>Closes all databases while the application is in the background. <see cref="ResumAll"/> reopens them.</summary>
    public static void PauseAll()
    {
        foreach (var connection in Open.Value.Values)
            connection.Release();
    }

    public static void ResumAll()
    {
        foreach (var connection in Open.Value.Values.Where(c => c.database is null))
            connection.TryOpen();
    }

    public static void CloseAll()
    {
        PauseAll();
        Open.Value.Clear();
    }

    /// <summary>Starts a query with bound values. Returns false if the statement is invalid.</summary>
    public bool Prepare(string sql, params IEnumerable<string> values)
    {
        Finalized();
        if (database is null || raw.sqlite3_prepare_v2(database, sql, out query) != raw.SQLITE_OK)
        {
            Finalized();
            return false;
        }
        foreach (var (index, value) in values.Index())
            raw.sqlite3_bind_text(query, index + 1, value);
        return true;
    }

    /// <summary>Moves to the next row; returns false at the end.</summary>
    public bool Step() => query is not null && raw.sqlite3_step(query) == raw.SQLITE_ROW;

    public int ColumnCount() => query is null ? 0 : raw.sqlite3_column_count(query);

    public int ColumnInt(int index) => query is null ? 0 : raw.sqlite3_column_int(query, index);

    public long ColumnLong(int index) => query is null ? 0 : raw.sqlite3_column_int64(query, index);

    public double ColumnDouble(int index) => query is null ? 0 : raw.sqlite3_column_double(query, index);

    /// <summary>Returns null for NULL.</summary>
    public string? ColumnText(int index) => query is null ? null : raw.sqlite3_column_text(query, index).utf8_to_string();

    /// <summary>Ends the active query.</summary>
    public void Finalized()
    {
        query?.Dispose();
        query = null;
    }

    public void Close()
    {
        Release();
        Open.Value.Remove(name);
    }

    private bool TryOpen()
    {
        var path = FileUtils.Instance.FullPathForFilename(name);
        if (path.Length == 0 || path.Equals(name, StringComparison.OrdinalIgnoreCase))
            return false;
        if (raw.sqlite3_open_v2(path, out database, raw.SQLITE_OPEN_READONLY, null) == raw.SQLITE_OK)
            return true;
        Log.Warning($"SQLite can not open {name}");
        Release();
        return false;
    }

    /// <summary>Closes the database but keeps the connection registered, so that it can be reopened.</summary>
    private void Release()
    {
        Finalized();
        database?.Dispose();
        database = null;
    }
}
