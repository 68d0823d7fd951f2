namespace Engine;

/// <summary>Everything that the window draws: all active renderers and cameras of the running game.</summary>
public sealed class SceneRendererRegistry
{
    private readonly List<Renderer> renderers = [];
    private readonly List<Camera> cameras = [];

    public SceneEnvironment Environment { get; set; } = new();

    /// <summary>
    /// The directional light of the scene: the one that was enabled last. Null if there is none, or if that one has been disabled since.
    /// </summary>
    public Light? Sun { get; internal set; }

    public IReadOnlyList<Renderer> Renderers => renderers;

    /// <summary>The active cameras, in the order in which they draw.</summary>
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
