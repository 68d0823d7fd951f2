using System.Numerics;
using Engine;
using LoadState = GameHost.SceneBlock.LoadState;

namespace GameHost;

/// <summary>
/// Sits on the map's camera, and keeps those blocks of the world loaded whose middle it sees or misses by less than a block's width.
/// In a frame one block at most is loaded, and one unloaded.
/// </summary>
public sealed partial class SlgCamAreaCheckBehaviour : Component
{
    /// <summary>A camera of this name is there to judge how smoothly the world streams.</summary>
    private const string TestCamera = "LargeSceneTestCamera";
    private const int TestFrameRate = 60;

    private readonly CameraProjPolygon cameraPolygon = new();
    private readonly List<SceneBlock> loadeds = [];
    private readonly List<SceneBlock> waitLoad = [];
    private readonly List<SceneBlock> waitUnLoad = [];
    private Camera camera = null!;

    /// <summary>What all blocks are put under; the camera's own object if none is named.</summary>
    public SceneObject? areaParentTrans;

    /// <summary>While it is set, each frame finds out anew what the camera sees. Only a script ever takes it back.</summary>
    public bool IsDirty { private get; set; }

    public Vector3 probeGround(Ray ray) => SlgMathUtil.ProbeGround(ray, SlgMathUtil.Ground);

    /// <summary>After a jump of the camera: loads and unloads all that is waiting.</summary>
    public void UpdateImmediately()
    {
        OnFrame();
        ProcessAllQueue(bDealAll: true);
    }

    /// <summary>Sorts the blocks into the queues, by what the camera saw when it was last asked.</summary>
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
        FollowCamera();
        _ = Cells.Value;
    }

    protected override void OnFrame()
    {
        if (IsDirty)
            FollowCamera();
        ProcessAllQueue(bDealAll: false);
        foreach (var block in loadeds)
            block.Step();
    }

    protected override void OnDestroyed() => Unload();

    private void FollowCamera()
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

    /// <summary>Takes those out of a list that are out of sight.</summary>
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
        for (var turns = bDealAll ? int.MaxValue : 1; turns > 0 && Dequeue(waitLoad) is { } block; turns--)
        {
            loadeds.Add(block);
            block.Load();
        }
        for (var turns = bDealAll ? int.MaxValue : 1; turns > 0 && Dequeue(waitUnLoad) is { } block; turns--)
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
