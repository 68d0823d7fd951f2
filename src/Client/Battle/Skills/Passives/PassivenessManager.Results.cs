namespace GameHost;

/// <summary>Switches results on and off.</summary>
public sealed partial class PassivenessManager
{
    private readonly Dictionary<ulong, int> passivenessFlagDic = [];
    private readonly Dictionary<PassiveResultsType, Dictionary<ulong, PassiveResults>> passivitySkillCountDownDic = [];

    /// <summary>The results that have changed his skills in this life, which no wave undoes.</summary>
    private readonly HashSet<ulong> strengthened = [];

    /// <summary>The results that are on: their ids by their keys.</summary>
    public Dictionary<ulong, int> GetpassivenessFlagDic() => passivenessFlagDic;

    /// <summary>The results that are on and that his kind runs from time to time.</summary>
    public Dictionary<PassiveResultsType, Dictionary<ulong, PassiveResults>> GetPassivitySkillCountDownDic() =>
        passivitySkillCountDownDic;

    public bool IsPassivitySkillCountDownExist() => passivitySkillCountDownDic.Count > 0;

    /// <summary>
    /// Switches a result with all that belongs to it: flag, skills, effect and visual. False when nothing changes, because it is
    /// as asked already, or is disabled and cannot be switched on.
    /// </summary>
    public bool SetResult(int psid, ulong key, PassiveResults result, bool on)
    {
        if (!(on ? result._enable && passivenessFlagDic.TryAdd(key, result._rid) : passivenessFlagDic.Remove(key)))
            return false;
        unit.PassivesAreDue = true;
        UpdateOneSkill_By_Passiveness(result, on);
        SetPassiveness(key, result, on);
        Mark_Unit_Skill_Passiveness_Flag(psid, on);
        return true;
    }

    /// <summary>A longer reach is that of all his skills too.</summary>
    public void UpdateOneSkill_By_Passiveness(PassiveResults result, bool on)
    {
        if (result is not { _enable: true, _prType: (int)PassiveResultsType.Result_ADD_ATK_DIS })
            return;
        foreach (var skill in unit.GetInitiativenessManager().GetSkillsMap().Values)
            skill.SetRadius(skill.GetRadius() + (on ? result._percent : -result._percent));
    }

    /// <summary>Applies the effect of a result or takes it back, whether or not it was on.</summary>
    public void SetPassiveness(ulong key, PassiveResults result, bool on)
    {
        switch ((PassiveResultsType)result._prType)
        {
            case PassiveResultsType.Result_Recover_HP:
                UpdatePassiveness_Dic(PassiveResultsType.Result_Recover_HP, key, result, on);
                break;
            case PassiveResultsType.Result_Skill_Strengthen when on && strengthened.Add(key):
                EffectUnitBoost.Apply(result, unit.GetInitiativenessManager());
                break;
            case PassiveResultsType.Result_ADD_UseSkill_Start when on:
                UsePSkill(result._uidExtData);
                break;
            default:
                PassiveEffects.Apply(new PassiveToggle(unit, result, on));
                break;
        }
    }

    private void UpdatePassiveness_Dic(PassiveResultsType type, ulong key, PassiveResults result, bool on)
    {
        if (!passivitySkillCountDownDic.TryGetValue(type, out var results))
            passivitySkillCountDownDic[type] = results = [];
        if (on)
            results[key] = result;
        else
            results.Remove(key);
    }

    /// <summary>Delivers the effect unit of a result, aimed at the soldier himself.</summary>
    private void UsePSkill(BattleSkillInfo? effect)
    {
        if (effect is not null)
            unit.BFLogic?.m_skillLogic?.Skill_Logic_IE(unit, Owner.Position, effect, unit);
    }
}
