using Engine;

namespace GameHost;

/// <summary>
/// Registry of the game's managers, by name. Most are components of the scene object "GameManager",
/// which survives scene loads. Main thread only.
/// </summary>
public static class Facade
{
    private const string HostName = "GameManager";

    private static readonly PerGame<Dictionary<string, object?>> Registered = new(() => []);

    private static Dictionary<string, object?> Managers => Registered.Value;

    /// <summary>The scene object that carries the managers; null before the first scene has been loaded.</summary>
    public static SceneObject? AppGameManager => SceneObject.Find(HostName);

    /// <summary>The manager with this name, which is created if there is none yet.</summary>
    public static T AddManager<T>(string name) where T : Component, new()
    {
        if (Managers.TryGetValue(name, out var held) && held is not null)
            return (T)held;
        var host = AppGameManager
            ?? throw new InvalidOperationException($"Cannot add the manager \"{name}\": there is no scene object \"{HostName}\".");
        var manager = host.Add<T>();
        Managers[name] = manager;
        return manager;
    }

    /// <summary>Registers an existing object. Has no effect if the name is taken.</summary>
    public static void AddManager(string name, object manager) => Managers.TryAdd(name, manager);

    /// <summary>The manager with this name; null if it has not been added yet.</summary>
    public static T? GetManager<T>(string name) where T : class => (T?)Managers.GetValueOrDefault(name);

    public static bool ContainManager(string name) => Managers.ContainsKey(name);

    /// <summary>Unregisters the manager, and destroys it if it is a component.</summary>
    public static void RemoveManager(string name)
    {
        if (Managers.Remove(name, out var manager))
            Game.Current.Objects.Destroy(manager as Component);
    }
}
