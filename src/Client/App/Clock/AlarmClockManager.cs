using Engine;

namespace GameHost;

/// <summary>
/// The server's time in whole seconds, which goes on with real time, and the alarms that ring by it, each
/// once. An alarm that is set while others ring has its turn from the next second on.
/// </summary>
public sealed class AlarmClockManager : Component
{
    /// <summary>The clock walks through a correction shorter than this, second by second, so that no alarm is missed.</summary>
    private const double MaxCatchUpSeconds = 30;

    private readonly Dictionary<string, AlarmClockItem> alarmDic = [];
    private bool isStarted;
    private bool isRinging;
    private int time;
    private double elapse;
    private float lastCalcTime;

    /// <summary>Sets the clock. Going on by a little rings the alarms on the way; a jump rings none.</summary>
    public void SetStartTime(double start)
    {
        // A server can tell a time that no clock has.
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

    /// <summary>Alarms ring before the second to which they belong is told.</summary>
    public int GetTime() => isRinging ? time - 1 : time;

    public double GetAccurateTime() => GetTime() + elapse;

    /// <summary>Sets an alarm; one of the same key is replaced.</summary>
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

    /// <summary>Lets the clock go on.</summary>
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
