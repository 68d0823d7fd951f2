namespace GameHost;

/// <summary>Cooldowns of the soldier's skills, in milliseconds; 0 for a skill that is unknown or whose type has no cooldown.</summary>
public sealed partial class InitiativenessManager
{
    private readonly SkillCooldownTable cooldowns = new();

    public Dictionary<int, CDStruct> GetSkillsCDMap() => cooldowns.ByKey;

    /// <summary>Full duration of the skill's cooldown.</summary>
    public int Get_Unit_CD_Time(int sid) => CooldownOf(sid)?.maxTime ?? 0;

    /// <summary>Remaining time of the skill's cooldown. The skill is ready at 0 or below.</summary>
    public int Get_Unit_CD_Time_Cur(int sid) => CooldownOf(sid)?.curTime ?? 0;

    /// <inheritdoc cref="CDStruct.SetDuration"/>
    public int Update_Unit_CD_Time(int sid, float maxCDProCorrect, float maxCDValCorrect) =>
        CooldownOf(sid)?.SetDuration(skillsMap[sid].CD, maxCDProCorrect, maxCDValCorrect) ?? 0;

    /// <summary>Restarts the skill's cooldown, as every cast does, and returns its duration.</summary>
    public int Update_Unit_CD_Time_Cur(int sid, float nowCDProCorrect, float nowCDValCorrect) =>
        CooldownOf(sid)?.Restart(nowCDProCorrect, nowCDValCorrect) ?? 0;

    /// <summary>
    /// Changes the remaining time of the skill's cooldown by a fraction of its full duration and a number of seconds: (−1, 0) makes the
    /// skill ready, (0, −2) takes off two seconds.
    /// </summary>
    public void ReplenishEnergy(int sid, float nowCDProCorrect, float nowCDValCorrect) =>
        CooldownOf(sid)?.AdjustRemaining(nowCDProCorrect, nowCDValCorrect);

    /// <summary>Advances all cooldowns of the soldier. Called once per fixed step.</summary>
    public void UpdateSkillCD() => cooldowns.Tick();

    private CDStruct? CooldownOf(int sid) =>
        skillsMap.TryGetValue(sid, out var skill) && SkillCooldownTable.KeyOf(skill) > 0 ? cooldowns.Find(skill) : null;
}
