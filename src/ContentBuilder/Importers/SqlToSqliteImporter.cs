/*
 * Runs each SQL script against an empty in-memory SQLite database and returns the database's
 * serialized bytes as the product. The plan only pairs a source with a delegate, so no SQL runs
 * until the build calls it. The first statement that fails ends the import with its line.
 */
using System.Runtime.InteropServices;
using Engine;
using SQLitePCL;

namespace ContentBuilder;

/// <summary>SQLite databases, written as SQL: "db/game.sql" becomes "db/game.db".</summary>
internal sealed class SqlToSqliteImporter : IContentImporter
{
    /// <summary>
    /// The raw calls need a native provider, which this registers once before the first instance
    /// exists.
    /// </summary>
    static SqlToSqliteImporter() => Batteries_V2.Init();

    public IReadOnlyList<string> Folders => ["db"];

    public IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files) =>
        files.Where(f => f.Extension == ".sql").Select(f => new BuildRule(Path.ChangeExtension(f.Path, ".db"), [f], () => Make(f)));

    private static byte[] Make(SourceFile file)
    {
        raw.sqlite3_open(":memory:", out var database);
        using (database)
        {
            ReadOnlySpan<byte> sql = file.Read();
            for (var rest = SkipComments(sql); rest.Length > 0; rest = SkipComments(rest))
            {
                var line = sql[..^rest.Length].Count((byte)'\n') + 1;
                if (raw.sqlite3_prepare_v2(database, rest, out var statement, out rest) != raw.SQLITE_OK || !Run(statement))
                    throw new DataFileFormatException(file.DisplayPath, line, raw.sqlite3_errmsg(database).utf8_to_string());
            }
            return ContentOf(database);
        }
    }

    private static bool Run(sqlite3_stmt statement)
    {
        using (statement)
            return raw.sqlite3_step(statement) is raw.SQLITE_DONE or raw.SQLITE_ROW;
    }

    /// <summary>
    /// Returns the SQL from the next statement on, without white space and comments before it. So an error is reported with the line on
    /// which its statement begins.
    /// </summary>
    private static ReadOnlySpan<byte> SkipComments(ReadOnlySpan<byte> sql)
    {
        // A comment on the last line without a line break leaves nothing, which ends the caller's
        // loop.
        for (sql = sql.TrimStart(" \t\r\n"u8); sql.StartsWith("--"u8); sql = sql.TrimStart(" \t\r\n"u8))
            sql = sql.IndexOf((byte)'\n') is var end and >= 0 ? sql[end..] : default;
        return sql;
    }

    private static byte[] ContentOf(sqlite3 database)
    {
        // SQLite allocates this block, so it is copied into a managed array and then released with
        // SQLite's own function.
        var memory = raw.sqlite3_serialize(database, "main", out var size, 0);
        var content = new byte[size];
        Marshal.Copy(memory, content, 0, content.Length);
        raw.sqlite3_free(memory);
        return content;
    }
}
