namespace Engine;

/// <summary>
/// The loading of a scene. It is done at the start of a frame, after the <see cref="Component.OnCreate"/> hooks of the scene have run.
/// </summary>
public sealed class SceneLoadOperation : IWaitableOperation
{
    private const float ProgressWhenRead = 0.9f;

    private readonly LoadOperation<SceneAsset> reading;

    internal SceneLoadOperation(int number, AssetBundle bundle)
    {
        (Number, Bundle) = (number, bundle);
        reading = new LoadOperation<SceneAsset>(() => bundle.Load<SceneAsset>(bundle.Paths.FirstOrDefault(p => p.EndsWith(".scene"), "")));
    }

    public int Number { get; }

    /// <summary>
    /// Progress of the loading: 0 while the scene's file is read, 0.9 when
    /// it has been read, and 1 when the scene's objects have been created.
    /// </summary>
    public float Progress => IsDone ? 1f : IsRead ? ProgressWhenRead : 0f;

    public bool IsDone { get; internal set; }

    internal bool IsAdditive { get; set; }

    internal AssetBundle Bundle { get; }

    /// <summary>Whether the scene's file has been read. Its objects are created later, at the start of a frame.</summary>
    internal bool IsRead => reading.IsDone;

    /// <summary>The scene that was read; null if the bundle has no readable scene. Blocks until it is read.</summary>
    internal SceneAsset? Scene => reading.Result;
}
