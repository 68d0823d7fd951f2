using Engine;

namespace GameHost;

/// <summary>
/// The server's time in whole seconds, which goes on with real time, and the alarms that ring by it, each
/// once. An alarm that is set while others ring has its turn from the next second on.
/// </summary>
public sealed class AlarmClockManager : Component
{
    /// <summary>The clock walks through a correction shorter than this, second by second, so that no alarm is missed.</summary>
    private const double LongestWalk = 30;

    private readonly Dictionary<string, AlarmClockItem> m_acDic = [];
    private bool m_bStart;
    private int m_time;
    private double m_elapse;
    private float m_lastCalcTime;

    /// <summary>Sets the clock. Going on by a little rings the alarms on the way; a jump rings none.</summary>
    public void SetStartTime(double start)
    {
        var ahead = start - m_time;
        m_elapse = 0;
        if (m_bStart && ahead is >= 0 and < LongestWalk)
        {
            UpdateByElapse(ahead);
        }
        else
        {
            m_time = (int)Math.Floor(start);
            m_elapse = start - m_time;
        }
        m_bStart = true;
        m_lastCalcTime = Time.RealNow;
    }

    public int GetTime() => m_time;

    public double GetAccurateTime() => m_time + m_elapse;

    /// <summary>Sets an alarm; one of the same key is replaced.</summary>
    public void AddACTime(string key, AlarmClockItem item)
    {
        RemoveACItem(key);
        m_acDic[key] = item;
    }

    public void RemoveACItem(string key)
    {
        if (m_acDic.Remove(key, out var item))
            item.Dispose();
    }

    /// <summary>Lets the clock go on.</summary>
    public void UpdateByElapse(double seconds)
    {
        m_elapse += seconds;
        while (m_elapse >= 1)
        {
            m_elapse -= 1;
            UpdatePerSecond();
        }
    }

    protected override void OnFrame()
    {
        if (!m_bStart)
            return;
        var now = Time.RealNow;
        var passed = now - m_lastCalcTime;
        m_lastCalcTime = now;
        UpdateByElapse(passed);
    }

    private void UpdatePerSecond()
    {
        var last = m_time++;
        foreach (var (key, item) in m_acDic.ToArray())
            if (item.CheckIsDone(last, last + 1) && m_acDic.GetValueOrDefault(key) == item)
                RemoveACItem(key);
    }
}
