namespace GameHost;

/// <summary>Cooldowns of the commander's skills, in milliseconds. Corrections are given as in <see cref="CDStruct"/>.</summary>
public sealed partial class CHero
{
    private readonly SkillCooldownTable cooldowns = new();

    public int Get_Hero_CD_Time(int sid) => CooldownOf(sid)?.maxTime ?? 0;

    public int Get_Hero_CD_Time_Cur(int sid) => CooldownOf(sid)?.curTime ?? 0;

    /// <summary>
    /// Whether the commander can cast a skill now. A hero's skill needs full
    /// energy; a weapon's cooldown must have expired. False for all other skills.
    /// </summary>
    public bool IsReady(int sid) => IsGodSkill(sid) ? IsCharged : IsWeaponSkill(sid) && Get_Hero_CD_Time_Cur(sid) <= 0;

    /// <summary>Resets a skill as at the start of a battle. A privilege of the camp can shorten the first cooldown of a weapon.</summary>
    public void ReSetSkillCD(int sid)
    {
        if (CooldownOf(sid) is not { } cooldown || !(IsGodSkill(sid) || IsWeaponSkill(sid)))
            return;
        cooldown.SetDuration(_skillsMap[sid].CD);
        cooldown.Restart(IsWeaponSkill(sid) ? Privilege(BattlePrivilegeBuffType.EArtifactStartCD) : 0f);
        collectsEnergy |= IsGodSkill(sid);
    }

    private CDStruct? CooldownOf(int sid) => cooldowns.Find(Find(sid));

    private float Privilege(BattlePrivilegeBuffType type) => BattlePrivilegeBuffManager.Instance.GetPrivailegeBuffValue(type, camp);

    /// <summary>
    /// Changes the remaining cooldowns of the commander's weapons. Each attribute entry of the effect unit shortens them by whole seconds
    /// or, with a <c>_reset</c> of 1, lengthens them, except for the weapon that the entry names.
    /// </summary>
    private void AdjustWeaponCooldowns(BattleSkillInfo effect)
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
