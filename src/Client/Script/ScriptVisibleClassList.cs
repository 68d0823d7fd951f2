using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>A class visible to scripts under this path. If the class is null, the path is a function that creates a callback.</summary>
public sealed record ScriptVisibleClass(string Path, Type? Class);

/// <summary>The classes and functions visible to scripts, as listed in ScriptClasses.txt.</summary>
public sealed class ScriptVisibleClassList
{
    private const string GlobalModule = "global";

    private static readonly Dictionary<string, Type> Collections = new()
    {
        ["List"] = typeof(List<>),
        ["Dictionary"] = typeof(Dictionary<,>),
        ["KeyValuePair"] = typeof(KeyValuePair<,>),
    };

    private readonly Dictionary<string, Type> clientClasses =
        typeof(ScriptVisibleClassList).Assembly.GetExportedTypes().ToDictionary(type => type.FullName!);

    private readonly List<ScriptVisibleClass> entries = [];
    private readonly List<string> missing = [];

    /// <summary>Types that can be elements of the listed collections, by the names that ScriptClasses.txt uses for them.</summary>
    private readonly Dictionary<string, ScriptVisibleClass> elements = new()
    {
        ["int"] = new("int", typeof(int)),
        ["uint"] = new("uint", typeof(uint)),
        ["float"] = new("float", typeof(float)),
        ["string"] = new("string", typeof(string)),
        ["Vector3"] = new("Vector3", typeof(Vector3)),
    };

    private ScriptVisibleClassList()
    {
        using var list = new StreamReader(GetType().Assembly.GetManifestResourceStream("ScriptClasses.txt")!);
        var module = "";
        while (list.ReadLine() is { } line)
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

    public static ScriptVisibleClassList Instance { get; } = new();

    public IReadOnlyList<ScriptVisibleClass> Entries => entries;

    /// <summary>
    /// Names in ScriptClasses.txt for which no class was found. Not empty only if a class was renamed or a name is misspelt.
    /// </summary>
    public IReadOnlyList<string> Missing => missing;

    private void Add(string module, string name)
    {
        if (name == "*")
            entries.AddRange(EngineClasses().Select(c => new ScriptVisibleClass(module + c.Name, c)));
        else if (name.EndsWith(')'))
            entries.Add(new ScriptVisibleClass(module + name.TrimEnd('(', ')'), null));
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
        entries.Add(elements[name] = new ScriptVisibleClass(module + name, type));
    }

    private void AddCollection(string module, string name)
    {
        if (FindElement(name) is { } collection)
            entries.Add(collection with { Path = module + collection.Path });
        else
            missing.Add(module + name);
    }

    /// <summary>
    /// Finds the type of a collection in ScriptClasses.txt, or of an element in one. Scripts see a dictionary from int to CTroop as
    /// Dictionary_int_GameHost_CTroop. Null if a class in it does not exist.
    /// </summary>
    private ScriptVisibleClass? FindElement(string name)
    {
        var start = name.IndexOf('<');
        if (start < 0)
            return elements.GetValueOrDefault(name) ?? CreateUnlisted(name);
        var arguments = name[(start + 1)..^1].Split(',').Select(FindElement).OfType<ScriptVisibleClass>().ToArray();
        var kind = Collections[name[..start]];
        if (arguments.Length < kind.GetGenericArguments().Length)
            return null;
        var path = string.Join('_', arguments.Select(a => a.Path.Replace('.', '_')).Prepend(name[..start]));
        return new ScriptVisibleClass(path, kind.MakeGenericType([.. arguments.Select(a => a.Class!)]));
    }

    /// <summary>
    /// Creates the entry for a class that ScriptClasses.txt names only as an element of a collection. Null if the class does not exist.
    /// </summary>
    private ScriptVisibleClass? CreateUnlisted(string name) =>
        Find("", name) is { } type ? new ScriptVisibleClass($"GameHost_{name}", type) : null;

    /// <summary>
    /// Finds a class by its name: in the namespace of the module, in GameHost, or nested in the class that is named like the module. Null
    /// if there is none.
    /// </summary>
    private Type? Find(string module, string name) =>
        clientClasses.GetValueOrDefault(module + name)
            ?? clientClasses.GetValueOrDefault("GameHost." + name)
            ?? clientClasses.GetValueOrDefault("GameHost." + module.TrimEnd('.') + "+" + name);

    private static IEnumerable<Type> EngineClasses() => typeof(Game).Assembly.GetExportedTypes().Where(type =>
        type is { IsGenericTypeDefinition: false, IsInterface: false, IsNested: false } && !type.IsAssignableTo(typeof(Delegate)));
}
