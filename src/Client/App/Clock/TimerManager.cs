namespace GameHost;

/// <summary>Calls its entries at once and then after every interval of game time.</summary>
public sealed class TimerManager : Manager
{
    private readonly List<TimerInfo> objects = [];

    public float Interval { get; private set; }

    /// <summary>Starts the timer; each call adds one more.</summary>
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

    /// <summary>Keeps an entry that was to be removed. One that was stopped stays so.</summary>
    public void ResumeTimerEvent(TimerInfo info) => info.delete &= !objects.Contains(info);

    protected override void OnFirstFrame() => StartTimer(AppConst.TimerInterval);

    /// <summary>Entries that are added meanwhile have their turn in the same run.</summary>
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
