using Engine;

namespace GameHost;

/// <summary>
/// One cooldown, in milliseconds. Corrections come in pairs: a share of the full cooldown (0.1 is a tenth longer) and seconds.
/// </summary>
public sealed class CDStruct(CooldownTable table)
{
    private const int Second = 1000;
    private const int Step = (int)(Time.FixedStep * 1000f);

    private int durationMs, startStep;

    public int sid; // the first skill of those that share it
    public int maxTime;

    /// <summary>What is left. The step that ends the wait may take it below 0; from the next one on it is 0.</summary>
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

    /// <summary>Sets the full cooldown from a skill's, cut to whole seconds. What is left of a running one stays.</summary>
    public int SetDuration(int skillCD, float fraction = 0f, float seconds = 0f) =>
        maxTime = (int)(BattleAlgorithm.GetMaxCDTime(skillCD / Second, fraction, seconds) * Second);

    public int Restart(float fraction = 0f, float seconds = 0f) =>
        curTime = (int)(BattleAlgorithm.GetNowCDTime(DurationSeconds, fraction, seconds) * Second);

    /// <summary>What the corrections come to.</summary>
    public int Offset(float fraction, float seconds) => (int)(BattleAlgorithm.GetCDTimeOffset(DurationSeconds, fraction, seconds) * Second);

    /// <summary>Lengthens or shortens the wait; a skill that was ready can begin to wait again.</summary>
    public void AdjustRemaining(float fraction, float seconds) => curTime = Math.Max(0, curTime + Offset(fraction, seconds));
}
