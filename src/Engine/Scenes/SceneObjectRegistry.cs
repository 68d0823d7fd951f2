namespace Engine;

/// <summary>All objects of the running game, including destroyed ones that are not yet removed.</summary>
public sealed class SceneObjectRegistry
{
    private readonly Queue<EngineObject> pendingRemoval = new();

    public List<SceneObject> Roots { get; } = [];

    /// <summary>
    /// Destroys an object or a component at the end of the fixed step or frame. <see cref="EngineObjectExtensions.Exists"/> returns false
    /// for it and everything below it from now on.
    /// </summary>
    public void Destroy(EngineObject? target)
    {
        if (!target.Exists())
            return;
        MarkDestroyed(target);
        pendingRemoval.Enqueue(target);
    }

    /// <summary>Destroys an object or a component immediately, including its last hooks.</summary>
    public void DestroyNow(EngineObject? target)
    {
        if (!target.Exists())
            return;
        MarkDestroyed(target);
        Remove(target);
    }

    /// <summary>
    /// Destroys all objects of the current scene, because another one replaces it.
    /// Keeps those with <see cref="SceneObject.SurvivesSceneLoads"/>.
    /// </summary>
    public void DestroySceneObjects()
    {
        foreach (var root in Roots.Where(r => !r.SurvivesSceneLoads).ToArray())
            Destroy(root);
        RemoveDestroyed();
    }

    internal SceneObject? Find(string nameOrPath)
    {
        var path = nameOrPath.TrimStart('/');
        var slash = path.IndexOf('/');
        if (slash < 0)
            return FindByName(path);
        var first = path.AsSpan(0, slash);
        foreach (var root in Roots)
            if (!root.IsDestroyed && first.SequenceEqual(root.Name) && root.Child(path[(slash + 1)..]) is { } found)
                return found;
        return null;
    }

    internal void RemoveDestroyed()
    {
        while (pendingRemoval.TryDequeue(out var next))
            Remove(next);
    }

    private static void MarkDestroyed(EngineObject target)
    {
        if (target is SceneObject root)
            root.MarkDestroyed();
        else
            target.IsDestroyed = true;
    }

    private static void Remove(EngineObject target)
    {
        if (target is SceneObject root)
            root.RemoveFromScene();
        else if (target is Component component)
            component.RunDestroyHooks();
    }

    /// <summary>Finds an active object by its name. Breadth-first: objects that are looked up by name are usually near the root.</summary>
    private SceneObject? FindByName(string name)
    {
        var level = Roots;
        while (level.Count > 0)
        {
            foreach (var candidate in level)
                if (candidate.ActiveInScene && !candidate.IsDestroyed && candidate.Name == name)
                    return candidate;
            level = [.. level.Where(o => o.ActiveInScene).SelectMany(o => o.Children)];
        }
        return null;
    }
}
