namespace GameHost;

/// <summary>The cooldowns of the book, in milliseconds. A skill that he lacks, or whose type has no cooldown, answers 0.</summary>
public sealed partial class InitiativenessManager
{
    private readonly CooldownTable cooldowns = new();

    public Dictionary<int, CDStruct> GetSkillsCDMap() => cooldowns.Entries;

    public int Get_Unit_CD_Time(int sid) => CooldownOf(sid)?.maxTime ?? 0;

    /// <summary>What is left; the skill is ready at 0 and below.</summary>
    public int Get_Unit_CD_Time_Cur(int sid) => CooldownOf(sid)?.curTime ?? 0;

    /// <inheritdoc cref="CDStruct.SetDuration"/>
    public int Update_Unit_CD_Time(int sid, float maxCDProCorrect, float maxCDValCorrect) =>
        CooldownOf(sid)?.SetDuration(skillsMap[sid].CD, maxCDProCorrect, maxCDValCorrect) ?? 0;

    /// <summary>Begins the cooldown anew, as every cast does.</summary>
    public int Update_Unit_CD_Time_Cur(int sid, float nowCDProCorrect, float nowCDValCorrect) =>
        CooldownOf(sid)?.Restart(nowCDProCorrect, nowCDValCorrect) ?? 0;

    /// <summary>Shifts what is left: (-1, 0) makes the skill ready, (0, -2) takes two seconds off.</summary>
    public void ReplenishEnergy(int sid, float nowCDProCorrect, float nowCDValCorrect) =>
        CooldownOf(sid)?.AdjustRemaining(nowCDProCorrect, nowCDValCorrect);

    /// <summary>Once in every fixed step.</summary>
    public void UpdateSkillCD() => cooldowns.Tick();

    private CDStruct? CooldownOf(int sid) =>
        skillsMap.TryGetValue(sid, out var skill) && CooldownTable.KeyOf(skill) > 0 ? cooldowns.Of(skill) : null;
}
