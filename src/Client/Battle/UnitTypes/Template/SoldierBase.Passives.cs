using Engine;

namespace GameHost;

// The executor evaluates the conditions of passive results; these members enable and disable the results when that changes.
public abstract partial class SoldierBase
{
    /// <summary>
    /// Set by unit types whose passives work only under certain conditions. Enables or disables a passive result, and returns whether the
    /// visual effect of its passive skill is shown. Null enables all results. Called again after changes of the hit points; if another
    /// condition changes, set <see cref="UnitHotData.PassivesAreDue"/>.
    /// </summary>
    protected internal Func<PassiveResults, bool>? UpdateResult { get; init; }

    public sealed override bool Mark_Unit_Skill_Passiveness_Flag(
        int _psid, ulong key, PassiveResults result, bool operation, bool isShowEffect)
    {
        Update_Unit_Skill_Passiveness_Status(result);
        return GetPassivenessManager().SetResult(_psid, key, result, operation);
    }

    public sealed override bool Update_Unit_Skill_Passiveness_Status(PassiveResults result) =>
        UpdateResult?.Invoke(result) ?? (result._enable = true);

    public sealed override bool Update_Unit_Skill_Passiveness()
    {
        var passives = GetPassivenessManager();
        if (!passives.IsPassivitySkillCountDownExist())
            return false;
        if (Profile.Regenerates
            && passives.GetPassivitySkillCountDownDic().TryGetValue(PassiveResultsType.Result_Recover_HP, out var heals))
        {
            foreach (var heal in heals.Values)
                Regenerate(heal);
        }
        return true;
    }

    /// <summary>
    /// Finds the results of one type among the unit's passive skills, for a unit type that casts them itself.
    /// Call it in <see cref="OnSetUp"/>.
    /// </summary>
    protected internal Passive FindPassive(
        PassiveResultsType type, PassiveResultSelectionMode mode = PassiveResultSelectionMode.First,
        Passive.PassiveResultFilter? filter = null) =>
        Passive.Find(GetPassivenessManager(), type, mode, filter);

    /// <summary>
    /// Returns a fraction of the maximum hit points. The conversion to per cent and back reproduces the rounding that the tables expect.
    /// </summary>
    protected internal int FractionOfMaxHp(float fraction) => (int)(MaxHp * fraction * 100f / 100f);

    private void Regenerate(PassiveResults heal)
    {
        if (!heal._enable)
            return;
        heal._curTime += Time.FixedStep;
        if (heal._curTime < heal._intervalTime)
            return;
        heal._curTime = 0f;
        Attributes.ChangeHp(heal._value + FractionOfMaxHp(heal._percent), Harm_Type.Real, sender: this);
    }
}
