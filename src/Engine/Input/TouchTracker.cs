using System.Numerics;

namespace Engine;

/// <summary>
/// The fingers of this frame. Each shows one phase per frame, so a quick tap is seen to begin in one frame and to end
/// in the next; several moves in a row become one.
/// </summary>
internal sealed class TouchTracker
{
    private readonly List<Touch> touches = [];
    private readonly List<int> pendingRelease = [];
    private Queue<Touch> arrived = new();
    private Queue<Touch> deferred = new();

    public IReadOnlyList<Touch> Touches => touches;

    public bool IsDown(int finger) => touches.Exists(t => t.Finger == finger && t.Phase != TouchPhase.Ended);

    public void Add(Touch touch) => arrived.Enqueue(touch);

    public void Reset()
    {
        touches.Clear();
        arrived.Clear();
    }

    public void BeginFrame()
    {
        touches.RemoveAll(static t => t.Phase == TouchPhase.Ended);
        for (var i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with { Phase = TouchPhase.Held, Movement = Vector2.Zero };

        pendingRelease.Clear();
        while (arrived.TryDequeue(out var touch))
        {
            if (!pendingRelease.Contains(touch.Finger) && TryAdd(touch))
                continue;
            pendingRelease.Add(touch.Finger);
            deferred.Enqueue(touch);
        }
        (arrived, deferred) = (deferred, arrived);
    }

    /// <summary>False when the finger has shown another phase in this frame already.</summary>
    private bool TryAdd(Touch touch)
    {
        var i = touches.FindIndex(t => t.Finger == touch.Finger);
        if (i < 0)
        {
            if (touch.Phase == TouchPhase.Began)
                touches.Add(touch);
            return true;
        }
        var known = touches[i];
        if (known.Phase != TouchPhase.Held && known.Phase != touch.Phase)
            return false;
        touches[i] = touch with { Movement = known.Movement + touch.Position - known.Position };
        return true;
    }
}
