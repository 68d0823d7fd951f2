namespace GameHost;

/// <summary>Switches the results of passive skills on and off.</summary>
public sealed partial class PassivenessManager
{
    private readonly Dictionary<ulong, int> activeResults = [];
    private readonly Dictionary<PassiveResultsType, Dictionary<ulong, PassiveResults>> timedResults = [];

    /// <summary>
    /// Keys of the passive results that have already strengthened one of the soldier's skills. This lasts for the soldier's whole life, so
    /// it must not be repeated in later waves.
    /// </summary>
    private readonly HashSet<ulong> appliedStrengthenings = [];

    /// <summary>Ids of the active passive results, by the keys that <see cref="BattleSkillsLogic.ResultKey"/> returns.</summary>
    public Dictionary<ulong, int> GetpassivenessFlagDic() => activeResults;

    /// <summary>The active results that the soldier's unit type executes at intervals.</summary>
    public Dictionary<PassiveResultsType, Dictionary<ulong, PassiveResults>> GetPassivitySkillCountDownDic() =>
        timedResults;

    public bool IsPassivitySkillCountDownExist() => timedResults.Count > 0;

    /// <summary>
    /// Switches a result of a passive skill on or off, applies or reverts its effect, and shows or hides the skill's visual effect. Returns
    /// false if nothing changes, because the result already is in that state or is disabled.
    /// </summary>
    public bool SetResult(int psid, ulong key, PassiveResults result, bool on)
    {
        if (!(on ? result._enable && activeResults.TryAdd(key, result._rid) : activeResults.Remove(key)))
            return false;
        unit.PassivesAreDue = true;
        UpdateOneSkill_By_Passiveness(result, on);
        SetPassiveness(key, result, on);
        Mark_Unit_Skill_Passiveness_Flag(psid, on);
        return true;
    }

    /// <summary>If a result changes the soldier's attack distance, changes the radius of all its skills by the same value.</summary>
    public void UpdateOneSkill_By_Passiveness(PassiveResults result, bool on)
    {
        if (result is not { _enable: true, _prType: (int)PassiveResultsType.Result_ADD_ATK_DIS })
            return;
        foreach (var skill in unit.GetInitiativenessManager().GetSkillsMap().Values)
            skill.SetRadius(skill.GetRadius() + (on ? result._percent : -result._percent));
    }

    /// <summary>Applies or reverts what a passive result does, without checking whether the result was active.</summary>
    public void SetPassiveness(ulong key, PassiveResults result, bool on)
    {
        switch ((PassiveResultsType)result._prType)
        {
            case PassiveResultsType.Result_Recover_HP:
                UpdatePassiveness_Dic(PassiveResultsType.Result_Recover_HP, key, result, on);
                break;
            case PassiveResultsType.Result_Skill_Strengthen when on && appliedStrengthenings.Add(key):
                SkillEffectBonusFromPassive.Apply(result, unit.GetInitiativenessManager());
                break;
            case PassiveResultsType.Result_ADD_UseSkill_Start when on:
                UsePSkill(result._uidExtData);
                break;
            default:
                PassiveSkillStatChanges.Apply(new PassiveResultToggleEvent(unit, result, on));
                break;
        }
    }

    private void UpdatePassiveness_Dic(PassiveResultsType type, ulong key, PassiveResults result, bool on)
    {
        if (!timedResults.TryGetValue(type, out var results))
            timedResults[type] = results = [];
        if (on)
            results[key] = result;
        else
            results.Remove(key);
    }

    /// <summary>Delivers the effect unit of a result, with the soldier itself as the target.</summary>
    private void UsePSkill(BattleSkillInfo? effect)
    {
        if (effect is not null)
            unit.BFLogic?.m_skillLogic?.Skill_Logic_IE(unit, Owner.Position, effect, unit);
    }
}
