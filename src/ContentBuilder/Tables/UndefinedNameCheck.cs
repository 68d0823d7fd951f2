using System.Text;
using Engine;
using Floors;
using GameHost;
using Lua;

namespace ContentBuilder;

/// <summary>
/// Finds names that scripts read but neither they nor the host nor data files define, such as that of a renamed function. In the game they
/// would be nil.
/// </summary>
internal static class UndefinedNameCheck
{
    public static IEnumerable<string> FindErrors(GameScriptChecker checker, IReadOnlyList<SourceFile> sources)
    {
        // Only a whole game defines all names, not the content of a test without scenes.
        if (!sources.Any(s => s.TopFolder == "scenes"))
            return [];
        using var program = new StreamReader(typeof(UndefinedNameCheck).Assembly.GetManifestResourceStream("UndefinedNames.lua")!);
        checker.State.DoString(program.ReadToEnd(), "UndefinedNames");
        foreach (var script in sources.Where(s => s.IsScript))
            checker.State.GetFunction("CollectNames")!.Call(Encoding.UTF8.GetString(script.Read()), script.DisplayPath);
        var undefined = checker.State.GetFunction("FindUndefinedNames")!.Invoke<string[], LuaTable>(
            [.. FindHostMembers(), .. FindDataKeys(sources)]);
        return
            from read in undefined.ToArray().Cast<LuaTable>()
            orderby read.Get<string>("script"), read.Get<int>("line")
            let location = $"{read["script"]}({read["line"]}): "
            let name = read.Get<string>("name")
            // The name may already have caused an error when the script ran.
            where !checker.Errors.Any(error => error.StartsWith(location) && error.Contains(name))
            select $"{location}there is no \"{name}\"; if it only exists in play, give it a default value";
    }

    /// <summary>Returns the keys of all JSON files, which scripts read as members.</summary>
    private static IEnumerable<string> FindDataKeys(IEnumerable<SourceFile> sources) =>
        new SourceTextSearch(sources.Where(s => s.Extension == ".json")).Find("""(?<=")[^"\n]+(?="\s*:)""")
            .Select(key => key.Match.Value).Distinct();

    /// <summary>Returns the names of all members of the host's classes, of the values of these, and of the floors' tables.</summary>
    private static string[] FindHostMembers()
    {
        var classes = typeof(Game).Assembly.GetExportedTypes().Concat(typeof(Util).Assembly.GetExportedTypes());
        var results = classes.SelectMany(type => type.GetMethods().Select(method => method.ReturnType))
            .Concat(classes.SelectMany(type => type.GetFields().Select(field => field.FieldType)));
        var modules = ScriptVisibleClassList.Instance.Entries.SelectMany(entry => entry.Path.Split('.'));
        return
        [
            .. classes.Concat(results).Append(typeof(DungeonNode)).Append(typeof(DungeonDuty)).Distinct()
                .SelectMany(type => type.GetMembers()).Select(member => member.Name)
                .Concat(modules).Append("New").Append("IntToEnum").Distinct(),
        ];
    }
}
