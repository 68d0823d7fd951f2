namespace Engine;

/// <summary>
/// Calls back in real time, whether the game is paused or sped up. A callback has one timer; it is called at most once per frame,
/// on the main thread, before anything else of the frame but the input.
/// </summary>
public sealed class Timers
{
    private readonly List<Timer> timers = [];

    /// <summary>
    /// Calls <paramref name="callback"/> after <paramref name="interval"/> seconds, <paramref name="times"/> times, or until it is
    /// removed when that is 0. Adding a callback again starts its timer anew.
    /// </summary>
    public void Add(float interval, int times, Action callback)
    {
        Remove(callback);
        timers.Add(new Timer(callback, interval, times) { Due = Time.PreciseRealNow + interval });
    }

    /// <summary>Harmless when the callback has no timer.</summary>
    public void Remove(Action callback)
    {
        foreach (var timer in timers)
            if (timer.Callback == callback)
                timer.IsRemoved = true;
    }

    public bool Contains(Action callback) => timers.Exists(t => !t.IsRemoved && t.Callback == callback);

    internal void Run()
    {
        var count = timers.Count;
        for (var i = 0; i < count; i++)
            if (!timers[i].IsRemoved && timers[i].Due <= Time.PreciseRealNow)
                Call(timers[i]);
        timers.RemoveAll(static t => t.IsRemoved);
    }

    private static void Call(Timer timer)
    {
        timer.Due = Math.Max(timer.Due + timer.Interval, Time.PreciseRealNow);
        if (timer.TimesLeft > 0 && --timer.TimesLeft == 0)
            timer.IsRemoved = true;
        try
        {
            timer.Callback();
        }
        catch (Exception exception)
        {
            Log.Failure("a timer", exception);
        }
    }

    private sealed class Timer(Action callback, float interval, int times)
    {
        public Action Callback { get; } = callback;

        public float Interval { get; } = interval;

        public int TimesLeft { get; set; } = times;

        public double Due { get; set; }

        public bool IsRemoved { get; set; }
    }
}
