namespace Engine;

/// <summary>The load of a scene. It is done at the start of a frame, after all creation hooks of the scene have run.</summary>
public sealed class SceneLoadOperation : IOperation
{
    private const float ProgressWhenRead = 0.9f;

    private readonly LoadOperation<Scene> reading;

    internal SceneLoadOperation(int number, Bundle bundle)
    {
        (Number, Bundle) = (number, bundle);
        reading = new LoadOperation<Scene>(() => bundle.Load<Scene>(bundle.Paths.First(p => p.EndsWith(".scene"))));
    }

    public int Number { get; }

    /// <summary>0 to exactly 1.</summary>
    public float Progress => IsDone ? 1f : IsRead ? ProgressWhenRead : 0f;

    public bool IsDone { get; internal set; }

    internal bool IsAdditive { get; set; }

    internal Bundle Bundle { get; }

    internal bool IsRead => reading.IsDone;

    internal Scene? Scene => reading.Result;
}
