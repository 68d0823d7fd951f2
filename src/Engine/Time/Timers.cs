namespace Engine;

/// <summary>
/// Calls back in real time, whatever the speed of the game. A callback has at most one timer and is called at most once per frame, on the
/// main thread, before all scene objects.
/// </summary>
public sealed class Timers
{
    private readonly List<Timer> timers = [];

    /// <summary>
    /// Calls <paramref name="callback"/> every <paramref name="interval"/> seconds, <paramref name="times"/> times in total; 0 repeats it
    /// until it is removed. Adding a callback again restarts its timer.
    /// </summary>
    public void Add(float interval, int times, Action callback)
    {
        Remove(callback);
        timers.Add(new Timer(callback, interval, times) { Due = Time.PreciseRealNow + interval });
    }

    /// <summary>Removes the callback's timer, if it has one.</summary>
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
            Log.Failure("timer callback", exception);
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
