namespace Engine;

/// <summary>What the window draws: every visible renderer and camera of the running game.</summary>
public sealed class DrawnScene
{
    private readonly List<Renderer> renderers = [];
    private readonly List<Camera> cameras = [];

    public SceneLook Look { get; set; } = new();

    /// <summary>The light that was switched on last; null leaves a scene with its ambient light.</summary>
    public Light? Sun { get; internal set; }

    public IReadOnlyList<Renderer> Renderers => renderers;

    /// <summary>In the order in which they draw.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;

    internal void Add(Renderer renderer)
    {
        renderer.DrawIndex = renderers.Count;
        renderers.Add(renderer);
    }

    internal void Remove(Renderer renderer)
    {
        var last = renderers[^1];
        renderers[renderer.DrawIndex] = last;
        last.DrawIndex = renderer.DrawIndex;
        renderers.RemoveAt(renderers.Count - 1);
    }

    internal void Add(Camera camera)
    {
        cameras.Add(camera);
        cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
    }

    internal void Remove(Camera camera) => cameras.Remove(camera);
}

/// <summary>A component that is seen. The kinds of it say what; the window knows how.</summary>
public abstract class Renderer : Component
{
    private Material? material;

    /// <summary>The material as it is shared with others; reading it makes no copy.</summary>
    public Material? SharedMaterial
    {
        get => material;
        set => (material, OwnsMaterial) = (value, false);
    }

    /// <summary>This renderer's own material: the first read makes a copy, so that a tint never reaches a neighbour.</summary>
    public Material Material
    {
        get
        {
            if (OwnsMaterial)
                return material!;
            OwnsMaterial = true;
            return material = material?.Copy() ?? new Material();
        }
        set => (material, OwnsMaterial) = (value, true);
    }

    public bool OwnsMaterial { get; private set; }

    internal int DrawIndex { get; set; }

    protected internal override void OnEnabled() => Game.Current.Drawn.Add(this);

    protected internal override void OnDisabled() => Game.Current.Drawn.Remove(this);
}

/// <summary>Draws a mesh where its object stands.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    public bool CastsShadow { get; set; } = true;
}
