using System.Numerics;

namespace Engine;

/// <summary>
/// Runs all tweens, of scene objects and of the interface. A running tween applies its value once per frame, after the coroutines, and the
/// end value exactly. By default a tween runs in game time and slows down towards its end.
/// </summary>
public sealed class TweenRunner
{
    private readonly List<Tween> running = [];

    public Tween Start(float from, float to, float seconds, Action<float> apply) =>
        Start(new Vector4(from), new Vector4(to), seconds, v => apply(v.X));

    public Tween Start(Vector2 from, Vector2 to, float seconds, Action<Vector2> apply) =>
        Start(new Vector4(from, 0f, 0f), new Vector4(to, 0f, 0f), seconds, v => apply(new Vector2(v.X, v.Y)));

    public Tween Start(Vector3 from, Vector3 to, float seconds, Action<Vector3> apply) =>
        Start(new Vector4(from, 0f), new Vector4(to, 0f), seconds, v => apply(new Vector3(v.X, v.Y, v.Z)));

    public Tween Start(Color from, Color to, float seconds, Action<Color> apply) =>
        Start(new Vector4(from.R, from.G, from.B, from.A), new Vector4(to.R, to.G, to.B, to.A),
            seconds, v => apply(new Color(v.X, v.Y, v.Z, v.W)));

    public bool IsTweened(object target)
    {
        foreach (var tween in running)
            if (!tween.IsDone && tween.Target == target)
                return true;
        return false;
    }

    /// <summary>
    /// Ends all tweens that belong to a target object. If <paramref name="complete"/> is true, they first apply their end values and run
    /// their completion callbacks.
    /// </summary>
    public void Kill(object target, bool complete = false)
    {
        for (var i = running.Count - 1; i >= 0; i--)
            if (running[i].Target == target)
                running[i].Kill(complete);
    }

    internal void Run()
    {
        var count = running.Count;
        for (var i = 0; i < count; i++)
            Advance(running[i]);
        running.RemoveAll(static t => t.IsDone);
    }

    private static void Advance(Tween tween)
    {
        if (tween.IsDone)
            return;
        try
        {
            tween.Advance();
        }
        catch (Exception exception)
        {
            Log.Failure("tween callback", exception);
            tween.Kill();
        }
    }

    private Tween Start(Vector4 from, Vector4 to, float seconds, Action<Vector4> apply)
    {
        var tween = new Tween(from, to, seconds, apply);
        running.Add(tween);
        return tween;
    }
}
