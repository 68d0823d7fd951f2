/*
 * Maps simple class names to concrete subclasses of TBase, with a separate lock and cache for each
 * TBase. Find scans loaded assemblies only when a name is unknown.
 */
using System.Reflection;

namespace Engine;

/// <summary>Finds subclasses of a type, such as components or behaviour tasks, by the class name that data files use.</summary>
public static class SubclassByNameFinder<TBase>
{
    private static readonly Lock ScanLock = new();
    private static readonly HashSet<Assembly> ScannedAssemblies = [];
    private static readonly Dictionary<string, Type> Types = [];

    public static Type? Find(string name)
    {
        lock (ScanLock)
        {
            // A miss scans again, to pick up assemblies loaded since the last scan.
            if (!Types.ContainsKey(name))
                ScanNewAssemblies();
            return Types.GetValueOrDefault(name);
        }
    }

    private static void ScanNewAssemblies()
    {
        var engine = typeof(TBase).Assembly;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            // Add runs first, so skipped assemblies are not examined again either.
            if (!ScannedAssemblies.Add(assembly)
                || (assembly != engine && assembly.GetReferencedAssemblies().All(n => n.Name != engine.GetName().Name)))
                continue;
            // If two namespaces share a class name, the first type found stays.
            foreach (var type in assembly.GetTypes().Where(t => !t.IsAbstract && t.IsSubclassOf(typeof(TBase))))
                Types.TryAdd(type.Name, type);
        }
    }
}
