using Engine;

namespace GameHost;

/// <summary>
/// Keeps the server's time in whole seconds, advanced by real time, and triggers the alarms that are set for it, each once. An alarm that
/// is added while others are triggered can go off from the next second on.
/// </summary>
public sealed class AlarmClockManager : Component
{
    /// <summary>
    /// Largest jump forward of the server's time, in seconds, that still triggers the alarms in between. A larger one only sets the clock.
    /// </summary>
    private const double MaxCatchUpSeconds = 30;

    private readonly Dictionary<string, AlarmClockItem> alarmDic = [];
    private bool isStarted;
    private bool isRinging;
    private int time;
    private double elapse;
    private float lastCalcTime;

    /// <summary>Sets the clock. A small step forward triggers the alarms in between; a larger jump triggers none.</summary>
    public void SetStartTime(double start)
    {
        // The server may send an invalid time.
        start = start is >= 0 and < int.MaxValue ? start : 0;
        var ahead = start - time;
        elapse = 0;
        if (isStarted && ahead is >= 0 and < MaxCatchUpSeconds)
        {
            UpdateByElapse(ahead);
        }
        else
        {
            time = (int)Math.Floor(start);
            elapse = start - time;
        }
        (isStarted, isRinging) = (true, false);
        lastCalcTime = Time.RealNow;
    }

    /// <summary>The server's time. While alarms are triggered, it is still the previous second.</summary>
    public int GetTime() => isRinging ? time - 1 : time;

    public double GetAccurateTime() => GetTime() + elapse;

    /// <summary>Adds an alarm, replacing any alarm with the same key.</summary>
    public void AddACTime(string key, AlarmClockItem item)
    {
        RemoveACItem(key);
        alarmDic[key] = item;
    }

    public void RemoveACItem(string key)
    {
        if (alarmDic.Remove(key, out var item))
            item.Dispose();
    }

    /// <summary>Advances the clock by this many seconds.</summary>
    public void UpdateByElapse(double seconds)
    {
        elapse += seconds;
        while (elapse >= 1)
        {
            elapse -= 1;
            UpdatePerSecond();
        }
    }

    protected override void OnFrame()
    {
        if (!isStarted)
            return;
        var now = Time.RealNow;
        var elapsed = now - lastCalcTime;
        lastCalcTime = now;
        UpdateByElapse(elapsed);
    }

    private void UpdatePerSecond()
    {
        var last = time++;
        isRinging = true;
        foreach (var (key, item) in alarmDic.ToArray())
            if (item.CheckIsDone(last, last + 1) && alarmDic.GetValueOrDefault(key) == item)
                RemoveACItem(key);
        isRinging = false;
    }
}
