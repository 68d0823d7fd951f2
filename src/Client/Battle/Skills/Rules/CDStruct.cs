using Engine;

namespace GameHost;

/// <summary>
/// A cooldown, in milliseconds. Corrections are given as a fraction of the full cooldown (0.1 makes it a tenth
/// longer) and a number of seconds.
/// </summary>
public sealed class CDStruct(SkillCooldownTable table)
{
    private const int Second = 1000;
    private const int Step = (int)(Time.FixedStep * 1000f);

    private int durationMs, startStep;

    public int sid; // the first of the skills that share the cooldown
    public int maxTime;

    /// <summary>Remaining milliseconds. Can be negative in the step in which the cooldown ends, and is 0 afterwards.</summary>
    public int curTime
    {
        get
        {
            var passed = (table.CurrentStep - startStep) * Step;
            return passed == 0 || durationMs > passed - Step ? durationMs - passed : 0;
        }
        set => (durationMs, startStep) = (value, table.CurrentStep);
    }

    public bool IsReady => curTime < 1;

    private double DurationSeconds => (double)maxTime / Second;

    /// <summary>
    /// Sets the full duration of the cooldown and returns it in milliseconds: that of the skill, truncated to whole seconds, changed by a
    /// fraction of it and by a number of seconds. The remaining time stays the same.
    /// </summary>
    public int SetDuration(int skillCooldownMs, float fraction = 0f, float seconds = 0f) =>
        maxTime = (int)(BattleAlgorithm.GetMaxCDTime(skillCooldownMs / Second, fraction, seconds) * Second);

    /// <summary>Starts the cooldown and returns its duration: the full one, changed by a fraction of it and a number of seconds.</summary>
    public int Restart(float fraction = 0f, float seconds = 0f) =>
        curTime = (int)(BattleAlgorithm.GetNowCDTime(DurationSeconds, fraction, seconds) * Second);

    /// <summary>Returns the milliseconds that correspond to a fraction of the full duration plus a number of seconds.</summary>
    public int Offset(float fraction, float seconds) => (int)(BattleAlgorithm.GetCDTimeOffset(DurationSeconds, fraction, seconds) * Second);

    /// <summary>
    /// Changes the remaining time by a fraction of the full duration and a number of seconds; negative values shorten it. This can restart
    /// a cooldown that has ended.
    /// </summary>
    public void AdjustRemaining(float fraction, float seconds) => curTime = Math.Max(0, curTime + Offset(fraction, seconds));
}
