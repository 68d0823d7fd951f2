namespace Engine;

/// <summary>All objects of the running game, and those that are about to leave it.</summary>
public sealed class SceneTree
{
    private readonly List<SceneObject> leavingObjects = [];
    private readonly List<Component> leavingComponents = [];

    public List<SceneObject> Roots { get; } = [];

    /// <summary>
    /// Destroys an object or a component at the end of the frame. References to it, and to all that it
    /// holds, test as missing from this call on.
    /// </summary>
    public void Destroy(EngineObject? target)
    {
        if (!target.Exists())
            return;
        if (target is SceneObject leaving)
        {
            leaving.MarkDestroyed();
            leavingObjects.Add(leaving);
        }
        else if (target is Component component)
        {
            component.IsDestroyed = true;
            leavingComponents.Add(component);
        }
        else
        {
            target.IsDestroyed = true;
        }
    }

    /// <summary>Destroys an object or a component at once, its last hooks included.</summary>
    public void DestroyNow(EngineObject? target)
    {
        Destroy(target);
        RemoveDestroyed();
    }

    /// <summary>What the load of another scene does to the old one.</summary>
    public void DestroyAllButKept()
    {
        foreach (var root in Roots.Where(r => !r.IsKept).ToArray())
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
        if (leavingObjects.Count == 0 && leavingComponents.Count == 0)
            return;
        for (var i = 0; i < leavingComponents.Count; i++)
        {
            var component = leavingComponents[i];
            component.EndLife();
            component.Owner.Detach(component);
        }
        leavingComponents.Clear();
        for (var i = 0; i < leavingObjects.Count; i++)
            leavingObjects[i].Leave();
        leavingObjects.Clear();
        Game.Current.Hooks.Sweep();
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
