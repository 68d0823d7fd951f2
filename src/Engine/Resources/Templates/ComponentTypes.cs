/*
 * Looks up component classes in a cache that fills on demand: a name missing from it triggers a
 * scan of the assemblies not yet examined, so classes from assemblies loaded later are found too.
 */
using System.Reflection;

namespace Engine;

/// <summary>Finds component classes by the simple name under which data files give them.</summary>
public static class ComponentTypes
{
    private static readonly Lock Gate = new();
    private static readonly HashSet<Assembly> Known = [];
    private static readonly Dictionary<string, Type> Types = [];

    public static Type? Find(string name)
    {
        lock (Gate)
        {
            if (!Types.ContainsKey(name))
                TakeNewAssemblies();
            return Types.GetValueOrDefault(name);
        }
    }

    /// <summary>
    /// Touches both collections without locking, so the caller must hold Gate.
    /// </summary>
    private static void TakeNewAssemblies()
    {
        var engine = typeof(Component).Assembly;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            var canHoldComponents = assembly == engine || assembly.GetReferencedAssemblies().Any(n => n.Name == engine.GetName().Name);
            if (!Known.Add(assembly) || !canHoldComponents)
                continue;
            // TryAdd keeps the first of two classes with the same simple name.
            foreach (var type in assembly.GetTypes().Where(t => !t.IsAbstract && t.IsSubclassOf(typeof(Component))))
                Types.TryAdd(type.Name, type);
        }
    }
}
