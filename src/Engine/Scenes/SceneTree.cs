namespace Engine;

/// <summary>All objects of the running game, and those that are about to leave it.</summary>
public sealed class SceneTree
{
    private readonly Queue<EngineObject> pendingRemoval = new();

    public List<SceneObject> Roots { get; } = [];

    /// <summary>
    /// Destroys an object or a component at the end of the fixed step or frame. References to it, and to all that it
    /// holds, test as missing from this call on.
    /// </summary>
    public void Destroy(EngineObject? target)
    {
        if (!target.Exists())
            return;
        MarkDestroyed(target);
        pendingRemoval.Enqueue(target);
    }

    /// <summary>Destroys an object or a component at once, its last hooks included.</summary>
    public void DestroyNow(EngineObject? target)
    {
        if (!target.Exists())
            return;
        MarkDestroyed(target);
        Remove(target);
    }

    /// <summary>What the load of another scene does to the old one.</summary>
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
            component.RunLastHooks();
    }

    /// <summary>Looks level by level, since what is asked for by name stands near the root.</summary>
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
