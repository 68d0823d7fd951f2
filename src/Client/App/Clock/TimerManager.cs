namespace GameHost;

/// <summary>Calls its entries immediately, and then in fixed intervals of game time.</summary>
public sealed class TimerManager : Manager
{
    private readonly List<TimerInfo> objects = [];

    public float Interval { get; private set; }

    /// <summary>Starts a timer. Each call adds another timer.</summary>
    public void StartTimer(float value)
    {
        Interval = value;
        Schedule(Run, 0f, value);
    }

    /// <summary>Stops all timers.</summary>
    public void StopTimer() => CancelSchedule(Run);

    public void AddTimerEvent(TimerInfo info)
    {
        if (!objects.Contains(info))
            objects.Add(info);
    }

    public void RemoveTimerEvent(TimerInfo info) => info.delete |= objects.Contains(info);

    public void StopTimerEvent(TimerInfo info) => info.stop |= objects.Contains(info);

    /// <summary>Cancels the removal of an entry. An entry that was stopped stays stopped.</summary>
    public void ResumeTimerEvent(TimerInfo info) => info.delete &= !objects.Contains(info);

    protected override void OnFirstFrame() => StartTimer(AppConst.TimerInterval);

    /// <summary>Calls all entries, including those that are added during the run.</summary>
    private void Run()
    {
        for (var i = 0; i < objects.Count; i++)
        {
            var info = objects[i];
            if (info.delete || info.stop)
                continue;
            info.target.TimerUpdate();
            info.tick++;
        }
        objects.RemoveAll(info => info.delete);
    }
}
