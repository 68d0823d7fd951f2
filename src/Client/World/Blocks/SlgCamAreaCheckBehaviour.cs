using System.Numerics;
using Engine;
using LoadState = GameHost.SceneBlock.LoadState;

namespace GameHost;

/// <summary>
/// Streams the world for the camera of the map, on the same object. Keeps the blocks loaded whose centre the camera sees or misses by less
/// than a block's width. Loads at most one block per frame, and unloads at most one.
/// </summary>
public sealed partial class SlgCamAreaCheckBehaviour : Component
{
    /// <summary>
    /// Name of a camera that is used to test how smoothly the world streams. With this camera the frame rate is limited to TestFrameRate.
    /// </summary>
    private const string TestCamera = "LargeSceneTestCamera";
    private const int TestFrameRate = 60;

    private readonly CameraProjPolygon cameraPolygon = new();
    private readonly List<SceneBlock> loadeds = [];
    private readonly List<SceneBlock> waitLoad = [];
    private readonly List<SceneBlock> waitUnLoad = [];
    private Camera camera = null!;

    /// <summary>Parent of all blocks; defaults to the camera's own object.</summary>
    public SceneObject? areaParentTrans;

    /// <summary>While set, the blocks in view are determined again in every frame. Only scripts reset it.</summary>
    public bool IsDirty { private get; set; }

    public Vector3 probeGround(Ray ray) => SlgMathUtil.ProbeGround(ray, SlgMathUtil.Ground);

    /// <summary>Loads and unloads all queued blocks at once, for instance after the camera has jumped.</summary>
    public void UpdateImmediately()
    {
        OnFrame();
        ProcessAllQueue(bDealAll: true);
    }

    /// <summary>Queues blocks for loading and unloading, according to the last known view.</summary>
    public void ProcessLoadAndUnload()
    {
        var (corner, half) = (sceneData.ToWorld(0f, 0f), new Vector2(0.5f));
        var first = (cameraPolygon.min - corner) / sceneData.cellSize + half;
        var last = (cameraPolygon.max - corner) / sceneData.cellSize - half;
        for (var row = (int)MathF.Max(first.Y, 0f); row < sceneData.size.y && row <= last.Y; row++)
            for (var column = (int)MathF.Max(first.X, 0f); column < sceneData.size.x && column <= last.X; column++)
                RequestBlock(blocks[row, column]);
        RemoveInvisible(loadeds, LoadState.WaitUnload, waitUnLoad);
        RemoveInvisible(waitLoad, LoadState.Unload, null);
    }

    protected override void OnCreate()
    {
        if (Owner.Name == TestCamera)
            Screen.FrameRate = TestFrameRate;
        camera = Owner.Get<Camera>()!;
        areaParentTrans ??= Owner;
        ReadLayout();
        UpdateVisibleArea();
        _ = Cells.Value;
    }

    protected override void OnFrame()
    {
        if (IsDirty)
            UpdateVisibleArea();
        ProcessAllQueue(bDealAll: false);
        foreach (var block in loadeds)
            block.Step();
    }

    protected override void OnDestroyed() => Unload();

    private void UpdateVisibleArea()
    {
        var (x, y, width, height) = camera.PixelArea;
        if (width <= 0 || height <= 0)
            return; // the window is minimised
        cameraPolygon.Update(At(0, height), At(width, height), At(0, 0), At(width, 0), sceneData.cellSize.X);
        ProcessLoadAndUnload();

        Vector3 At(int right, int up) => camera.GroundUnder(new Vector2(x + right, y + up));
    }

    private void RequestBlock(SceneBlock block)
    {
        if (!cameraPolygon.Contains(block.Centre))
            return;
        if (block.state == LoadState.WaitUnload)
        {
            waitUnLoad.Remove(block);
            SetState(block, LoadState.Loaded, loadeds);
        }
        else if (block.state == LoadState.Unload)
        {
            SetState(block, LoadState.WaitLoad, waitLoad);
        }
    }

    /// <summary>
    /// Removes the blocks whose centre is out of the camera's view from the first
    /// list, gives them this state, and adds them to the second list if there is one.
    /// </summary>
    private void RemoveInvisible(List<SceneBlock> from, LoadState state, List<SceneBlock>? to)
    {
        for (var i = 0; i < from.Count; i++)
        {
            if (cameraPolygon.Contains(from[i].Centre))
                continue;
            SetState(from[i], state, to);
            from.RemoveAt(i--);
        }
    }

    private void ProcessAllQueue(bool bDealAll)
    {
        for (var remaining = bDealAll ? int.MaxValue : 1; remaining > 0 && Dequeue(waitLoad) is { } block; remaining--)
        {
            loadeds.Add(block);
            block.Load();
        }
        for (var remaining = bDealAll ? int.MaxValue : 1; remaining > 0 && Dequeue(waitUnLoad) is { } block; remaining--)
            block.Unload();
    }

    private static void SetState(SceneBlock block, LoadState state, List<SceneBlock>? list)
    {
        block.state = state;
        list?.Add(block);
    }

    private static SceneBlock? Dequeue(List<SceneBlock> queue)
    {
        if (queue is not [var first, ..])
            return null;
        queue.RemoveAt(0);
        return first;
    }
}
