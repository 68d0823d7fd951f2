namespace Engine;

/// <summary>A node of the scene: a name, a transform, children, and components that give it behaviour.</summary>
public sealed partial class SceneObject : EngineObject
{
    private readonly List<Component> components = [];
    private readonly List<SceneObject> children = [];
    private SceneObject? parent;
    private bool active = true;

    /// <summary>
    /// Upper limit for the object's index among its siblings: the index at which it was added, which can only have decreased since. The
    /// search for the object in that list starts here.
    /// </summary>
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

    /// <summary>Layer of the object, 0 to 31, by which cameras and ray casts select objects.</summary>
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

    /// <summary>
    /// Whether the object and its descendants are kept when another scene replaces the current one. Only has an effect on root objects.
    /// </summary>
    public bool SurvivesSceneLoads { get; set; }

    /// <summary>
    /// Whether the object itself is switched on. It only takes part in the scene if all its ancestors are switched on too,
    /// see <see cref="ActiveInScene"/>.
    /// </summary>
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

    /// <summary>
    /// The object that this one is attached to and moves with; null for a root object. Setting it keeps the transform relative to the
    /// parent; <see cref="SetParent"/> can keep the one in the world instead.
    /// </summary>
    public SceneObject? Parent
    {
        get => parent;
        set => SetParent(value, keepWorld: false);
    }

    private static SceneObjectRegistry Tree => Game.Current.Objects;

    private List<SceneObject> Siblings => parent?.children ?? Tree.Roots;

    /// <summary>Finds an active object by name, or any object by its path "Root/Child/…". Null if there is none.</summary>
    public static SceneObject? Find(string nameOrPath) => Tree.Find(nameOrPath);

    public void SetParent(SceneObject? newParent, bool keepWorld)
    {
        if (IsDestroyed)
            return; // removed together with its destroyed parent
        for (var above = newParent; above is not null; above = above.parent)
            if (above == this)
                throw new ArgumentException($"\"{Name}\" cannot become a child of \"{newParent!.Name}\", which is below it.");

        var worldPosition = Position;
        var worldRotation = Rotation;
        var worldScale = Scale;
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

    /// <summary>
    /// Finds a descendant by its path "a/b", inactive objects included. An empty path gives the object itself. Null if there is none.
    /// </summary>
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

    /// <summary>The object and all its descendants, parents first.</summary>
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
            : throw new ArgumentException($"{type.Name} is not a component and cannot be added to \"{Name}\".");

    /// <summary>Adds a new component. Its <see cref="Component.OnCreate"/> has run when this returns.</summary>
    public Component Add(Component component)
    {
        Attach(component);
        component.Create();
        return component;
    }

    /// <summary>The first component of this type or a derived one; null if there is none.</summary>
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

    /// <summary>
    /// Enumerates all components of type T on this object and its descendants;
    /// with <paramref name="onlyActive"/> only those on active objects.
    /// </summary>
    public IEnumerable<T> GetInSubtree<T>(bool onlyActive = false) where T : class =>
        Subtree().Where(o => !onlyActive || o.ActiveInScene).SelectMany(o => o.components).Where(c => !c.IsDestroyed).OfType<T>();

    public override string ToString() => Name;

    /// <summary>
    /// Adds a component to the object without calling its hooks. Templates first attach the components of all their objects, and then
    /// create them.
    /// </summary>
    internal void Attach(Component component)
    {
        component.Owner = this;
        components.Add(component);
    }

    /// <summary>Removes a component from the object without calling its hooks. Returns false if it was not there any more.</summary>
    internal bool Detach(Component component) => components.Remove(component);

    /// <summary>
    /// Removes a destroyed object from the scene with all its children and components,
    /// including those that were added after it was destroyed, and calls their last hooks.
    /// </summary>
    internal void RemoveFromScene()
    {
        RemoveFromSiblings();
        MarkDestroyed();
        RunDestroyHooks();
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

    private void RunDestroyHooks()
    {
        foreach (var child in children.ToArray())
            child.RunDestroyHooks();
        foreach (var component in components.ToArray())
            component.RunDestroyHooks();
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
