namespace Engine;

/// <summary>A node of the scene: a name, a placement, children and the components that make it do something.</summary>
public sealed partial class SceneObject : EngineObject
{
    private readonly List<Component> components = [];
    private readonly List<SceneObject> children = [];
    private SceneObject? parent;
    private bool active = true;

    /// <summary>Its place among its siblings when it came. It can only have moved forward, so the search for it begins there.</summary>
    private int siblingIndexHint;

    public SceneObject(string name, SceneObject? parent = null)
    {
        Name = name;
        ActiveInScene = true;
        AddToParent(parent);
        if (parent is null)
            return;
        ActiveInScene = parent.ActiveInScene;
        Layer = parent.Layer;
        MarkMoved();
    }

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>Render and ray layer, 0 to 31.</summary>
    public int Layer
    {
        get;
        set
        {
            if (field == (value & 31))
                return;
            field = value & 31;
            foreach (var component in components)
                if (component is CapsuleCollider { IsRunning: true } capsule)
                    capsule.UpdateLayer();
        }
    }

    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>Survives the load of another scene, with all below it.</summary>
    public bool SurvivesSceneLoads { get; set; }

    /// <summary>The object's own flag; it shows and works only when all above it are active too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value)
                return;
            active = value;
            UpdateActive();
        }
    }

    public bool ActiveInScene { get; private set; }

    /// <summary>Setting it keeps the local placement; see <see cref="SetParent"/>.</summary>
    public SceneObject? Parent
    {
        get => parent;
        set => SetParent(value, keepWorld: false);
    }

    private static SceneTree Tree => Game.Current.Objects;

    private List<SceneObject> Siblings => parent?.children ?? Tree.Roots;

    /// <summary>An active object by name, or any by path "Root/Child/…" from a root. Null when there is none.</summary>
    public static SceneObject? Find(string nameOrPath) => Tree.Find(nameOrPath);

    public void SetParent(SceneObject? newParent, bool keepWorld)
    {
        if (IsDestroyed)
            return; // it leaves together with the parent that was destroyed
        for (var above = newParent; above is not null; above = above.parent)
            if (above == this)
                throw new ArgumentException($"\"{Name}\" cannot become a child of \"{newParent!.Name}\", which is below it.");

        var (worldPosition, worldRotation, worldScale) = (Position, Rotation, Scale);
        RemoveFromSiblings();
        AddToParent(newParent);
        MarkMoved();
        if (keepWorld)
        {
            localScale = newParent is null ? worldScale : Divide(worldScale, newParent.Scale);
            Rotation = worldRotation;
            Position = worldPosition;
        }
        UpdateActive();
    }

    /// <summary>A child by path "a/b", inactive ones included; the object itself for an empty path. Null when there is none.</summary>
    public SceneObject? Child(string path)
    {
        var found = this;
        foreach (var range in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan(range);
            if (name.Length == 0)
                continue;
            found = found.DirectChild(name);
            if (found is null)
                return null;
        }
        return found;
    }

    /// <summary>The object and all below it, parents first.</summary>
    public IEnumerable<SceneObject> Subtree()
    {
        var ahead = new Stack<SceneObject>();
        for (var next = this; next is not null; ahead.TryPop(out next))
        {
            yield return next;
            for (var i = next.children.Count - 1; i >= 0; i--)
                ahead.Push(next.children[i]);
        }
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Type type) =>
        Activator.CreateInstance(type) is Component component
            ? Add(component)
            : throw new ArgumentException($"{type.Name} is no component and cannot be added to \"{Name}\".");

    /// <summary>Puts a new component on the object. Its creation hook has run when this returns.</summary>
    public Component Add(Component component)
    {
        Attach(component);
        component.Create();
        return component;
    }

    /// <summary>The first component of this type or one derived from it; null when there is none.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found && !component.IsDestroyed)
                return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component) && !component.IsDestroyed)
                return component;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>All components of this type on the object and below it.</summary>
    public IEnumerable<T> GetBelow<T>(bool onlyActive = false) where T : class =>
        Subtree().Where(o => !onlyActive || o.ActiveInScene).SelectMany(o => o.components).Where(c => !c.IsDestroyed).OfType<T>();

    public override string ToString() => Name;

    /// <summary>Joins a component to the object without running any hook; templates do so for a whole tree first.</summary>
    internal void Attach(Component component)
    {
        component.Owner = this;
        components.Add(component);
    }

    /// <summary>False when the component has left before.</summary>
    internal bool Detach(Component component) => components.Remove(component);

    /// <summary>Takes the object out of the scene for good, with all that joined it after it was destroyed.</summary>
    internal void RemoveFromScene()
    {
        RemoveFromSiblings();
        MarkDestroyed();
        RunLastHooks();
    }

    internal void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var component in components)
            component.IsDestroyed = true;
        foreach (var child in children)
            child.MarkDestroyed();
    }

    private void AddToParent(SceneObject? newParent)
    {
        parent = newParent;
        siblingIndexHint = Siblings.Count;
        Siblings.Add(this);
    }

    private void RemoveFromSiblings()
    {
        var siblings = Siblings;
        var at = Math.Min(siblingIndexHint, siblings.Count - 1);
        while (at >= 0 && siblings[at] != this)
            at--;
        if (at >= 0)
            siblings.RemoveAt(at);
    }

    private void RunLastHooks()
    {
        foreach (var child in children.ToArray())
            child.RunLastHooks();
        foreach (var component in components.ToArray())
            component.RunLastHooks();
    }

    private SceneObject? DirectChild(ReadOnlySpan<char> name)
    {
        foreach (var child in children)
            if (!child.IsDestroyed && name.SequenceEqual(child.Name))
                return child;
        return null;
    }

    private void UpdateActive()
    {
        var now = active && (parent?.ActiveInScene ?? true);
        if (now == ActiveInScene)
            return;
        ActiveInScene = now;
        lastMovedStep = Never;
        foreach (var component in CollectionSnapshot.Create(components))
        {
            component.UpdateRunning();
            if (!now)
                component.StopInactiveRoutines();
        }
        foreach (var child in CollectionSnapshot.Create(children))
            child.UpdateActive();
    }
}
