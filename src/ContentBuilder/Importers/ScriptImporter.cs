using Engine;
using Lua;

namespace ContentBuilder;

/// <summary>The game's scripts. They are read under their own names, and compiled here only to find slips before a player does.</summary>
internal sealed class ScriptImporter : IImporter
{
    private static readonly Lock Compiling = new();

    public IReadOnlyList<string> Areas => ["lua"];

    public IEnumerable<Product> Plan(IReadOnlyList<SourceFile> files) => files.Select(f => new Product(f.Path, [f], () => Check(f)));

    private static byte[] Check(SourceFile file)
    {
        var script = file.Read();
        lock (Compiling)
        {
            using var state = new LuaState(_ => null);
            var results = state.GetFunction("loadstring")!.CallAny(System.Text.Encoding.UTF8.GetString(script), $"={file.Place}");
            if (results is [null, string fault])
                throw Locate(fault, file);
        }
        return script;
    }

    /// <summary>Lua writes "content/lua/Main.lua:12: what is wrong".</summary>
    private static DataException Locate(string fault, SourceFile file)
    {
        var parts = fault.Split(':', 3);
        return new DataException(file.Place, int.Parse(parts[1]), parts[2].Trim());
    }
}
