namespace GameHost;

/// <summary>When his weapons are ready. Times are in milliseconds; corrections are as in <see cref="CDStruct"/>.</summary>
public sealed partial class CHero
{
    private readonly CooldownTable cooldowns = new();

    public int Get_Hero_CD_Time(int sid) => CooldownOf(sid)?.maxTime ?? 0;

    public int Get_Hero_CD_Time_Cur(int sid) => CooldownOf(sid)?.curTime ?? 0;

    /// <summary>A hero's skill with its energy full, or a weapon that has cooled down.</summary>
    public bool IsReady(int sid) => IsGodSkill(sid) ? IsCharged : IsWeaponSkill(sid) && Get_Hero_CD_Time_Cur(sid) <= 0;

    /// <summary>As at the start of a battle, where the camp's privilege may shorten a weapon's first wait.</summary>
    public void ReSetSkillCD(int sid)
    {
        if (CooldownOf(sid) is not { } cooldown || !(IsGodSkill(sid) || IsWeaponSkill(sid)))
            return;
        cooldown.SetDuration(_skillsMap[sid].CD);
        cooldown.Restart(IsWeaponSkill(sid) ? Privilege(BattlePrivilegeBuffType.EArtifactStartCD) : 0f);
        needsCharge |= IsGodSkill(sid);
    }

    private CDStruct? CooldownOf(int sid) => cooldowns.Of(Find(sid));

    private float Privilege(BattlePrivilegeBuffType type) => BattlePrivilegeBuffManager.Instance.GetPrivailegeBuffValue(type, camp);

    /// <summary>Each attribute entry takes whole seconds off all his weapons but the one that it names.</summary>
    private void CutWeaponCooldowns(BattleSkillInfo effect)
    {
        foreach (var sid in MainSkillTree)
        {
            if (!IsWeaponSkill(sid) || CooldownOf(sid) is not { } cooldown)
                continue;
            foreach (var cut in effect._sattributeData.AsSpanOrEmpty())
                if (cut._conditionSid != sid)
                    cooldown.AdjustRemaining(0f, (cut._reset == 1 ? 1 : -1) * (int)(float)cut._percent);
        }
    }
}
