using System.Numerics;

namespace Engine;

/// <summary>
/// The touches of the current frame. A finger has one phase per frame: a quick tap begins in one frame and ends in the next, and several
/// moves in a row are merged.
/// </summary>
internal sealed class TouchTracker
{
    private readonly List<Touch> touches = [];
    private readonly List<int> deferredFingers = [];
    private Queue<Touch> pending = new();
    private Queue<Touch> deferred = new();

    public IReadOnlyList<Touch> Touches => touches;

    public bool IsDown(int finger) => touches.Exists(t => t.Finger == finger && t.Phase != TouchPhase.Ended);

    public void Add(Touch touch) => pending.Enqueue(touch);

    public void Reset()
    {
        touches.Clear();
        pending.Clear();
    }

    public void BeginFrame()
    {
        touches.RemoveAll(static t => t.Phase == TouchPhase.Ended);
        for (var i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with { Phase = TouchPhase.Held, Movement = Vector2.Zero };

        deferredFingers.Clear();
        while (pending.TryDequeue(out var touch))
        {
            if (!deferredFingers.Contains(touch.Finger) && TryAdd(touch))
                continue;
            deferredFingers.Add(touch.Finger);
            deferred.Enqueue(touch);
        }
        (pending, deferred) = (deferred, pending);
    }

    /// <summary>
    /// Applies a reported touch event to the current frame, or drops it if its finger has not gone down. Returns
    /// false if the finger already has another phase in this frame; the event must then wait for the next one.
    /// </summary>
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
