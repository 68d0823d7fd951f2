using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A class that scripts find under this path, or without a class a function that makes a callback.</summary>
public sealed record ScriptClassEntry(string Path, Type? Class);

/// <summary>What scripts see of the host, as ScriptClasses.txt lists it.</summary>
public sealed class ScriptClasses
{
    private const string GlobalModule = "global";

    private static readonly Dictionary<string, Type> Collections = new()
    {
        ["List"] = typeof(List<>),
        ["Dictionary"] = typeof(Dictionary<,>),
        ["KeyValuePair"] = typeof(KeyValuePair<,>),
    };

    private readonly Dictionary<string, Type> clientClasses =
        typeof(ScriptClasses).Assembly.GetExportedTypes().ToDictionary(type => type.FullName!);

    private readonly List<ScriptClassEntry> entries = [];
    private readonly List<string> missing = [];

    /// <summary>What a collection can hold, by the name in the table.</summary>
    private readonly Dictionary<string, ScriptClassEntry> elements = new()
    {
        ["int"] = new("int", typeof(int)),
        ["uint"] = new("uint", typeof(uint)),
        ["float"] = new("float", typeof(float)),
        ["string"] = new("string", typeof(string)),
        ["Vector3"] = new("Vector3", typeof(Vector3)),
    };

    private ScriptClasses()
    {
        using var table = new StreamReader(GetType().Assembly.GetManifestResourceStream("ScriptClasses.txt")!);
        var module = "";
        while (table.ReadLine() is { } line)
        {
            if (line.StartsWith('#'))
                continue;
            if (line.EndsWith(':'))
                module = line[..^1] == GlobalModule ? "" : $"{line[..^1]}.";
            else
                foreach (var name in line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                    Add(module, name);
        }
    }

    public static ScriptClasses Table { get; } = new();

    public IReadOnlyList<ScriptClassEntry> Entries => entries;

    /// <summary>What the table names and the host does not have: nothing, unless a class was renamed or a line misspelt.</summary>
    public IReadOnlyList<string> Missing => missing;

    private void Add(string module, string name)
    {
        if (name == "*")
            entries.AddRange(EngineClasses().Select(c => new ScriptClassEntry(module + c.Name, c)));
        else if (name.EndsWith(')'))
            entries.Add(new ScriptClassEntry(module + name.TrimEnd('(', ')'), null));
        else if (name.Contains('<'))
            AddCollection(module, name);
        else
            AddClass(module, name);
    }

    private void AddClass(string module, string name)
    {
        if (Find(module, name) is not { } type)
        {
            missing.Add(module + name);
            return;
        }
        entries.Add(elements[name] = new ScriptClassEntry(module + name, type));
    }

    private void AddCollection(string module, string name)
    {
        if (FindElement(name) is { } collection)
            entries.Add(collection with { Path = module + collection.Path });
        else
            missing.Add(module + name);
    }

    /// <summary>"Dictionary&lt;int,CTroop&gt;" is Dictionary_int_GameHost_CTroop to the scripts.</summary>
    private ScriptClassEntry? FindElement(string name)
    {
        var start = name.IndexOf('<');
        if (start < 0)
            return elements.GetValueOrDefault(name) ?? CreateUnlisted(name);
        var arguments = name[(start + 1)..^1].Split(',').Select(FindElement).OfType<ScriptClassEntry>().ToArray();
        var kind = Collections[name[..start]];
        if (arguments.Length < kind.GetGenericArguments().Length)
            return null;
        var path = string.Join('_', arguments.Select(a => a.Path.Replace('.', '_')).Prepend(name[..start]));
        return new ScriptClassEntry(path, kind.MakeGenericType([.. arguments.Select(a => a.Class!)]));
    }

    /// <summary>Something that scripts meet only inside a collection.</summary>
    private ScriptClassEntry? CreateUnlisted(string name) =>
        Find("", name) is { } type ? new ScriptClassEntry($"GameHost_{name}", type) : null;

    /// <summary>A class of the module's own namespace, of the client, or inside the class that the module is named after.</summary>
    private Type? Find(string module, string name) =>
        clientClasses.GetValueOrDefault(module + name)
            ?? clientClasses.GetValueOrDefault("GameHost." + name)
            ?? clientClasses.GetValueOrDefault("GameHost." + module.TrimEnd('.') + "+" + name);

    private static IEnumerable<Type> EngineClasses() => typeof(Game).Assembly.GetExportedTypes().Where(type =>
        type is { IsGenericTypeDefinition: false, IsInterface: false, IsNested: false } && !type.IsAssignableTo(typeof(Delegate)));
}
