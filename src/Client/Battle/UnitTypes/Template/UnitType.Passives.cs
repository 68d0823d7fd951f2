using Engine;

namespace GameHost;

// The executor asks in every step which passive results hold; here they are switched, once for each change.
public abstract partial class UnitType
{
    /// <summary>
    /// For a kind whose results are enabled only at times: it tells whether a result is shown. It is asked again when his hit
    /// points have changed; whatever else it goes by sets <see cref="UnitCore.PassivesAreDue"/>.
    /// </summary>
    protected internal Func<PassiveResults, bool>? IsResultEnabled { get; init; }

    public sealed override bool Mark_Unit_Skill_Passiveness_Flag(
        int _psid, ulong key, PassiveResults result, bool operation, bool isShowEffect)
    {
        Update_Unit_Skill_Passiveness_Status(result);
        return GetPassivenessManager().SetResult(_psid, key, result, operation);
    }

    public sealed override bool Update_Unit_Skill_Passiveness_Status(PassiveResults result) =>
        IsResultEnabled?.Invoke(result) ?? (result._enable = true);

    public sealed override bool Update_Unit_Skill_Passiveness()
    {
        var passives = GetPassivenessManager();
        if (!passives.IsPassivitySkillCountDownExist())
            return false;
        if (Profile.Regenerates && passives.GetPassivitySkillCountDownDic()
            .TryGetValue(PassiveResultsType.Result_Recover_HP, out var heals))
        {
            foreach (var heal in heals.Values)
                Regenerate(heal);
        }
        return true;
    }

    /// <summary>Looks up the passive results of a type that the kind acts on. For <see cref="OnSetUp"/>.</summary>
    protected internal Passive FindPassive(
        PassiveResultsType type, PassiveMatchMode mode = PassiveMatchMode.First, Passive.PassiveResultFilter? filter = null) =>
        Passive.Find(GetPassivenessManager(), type, mode, filter);

    /// <summary>A share of his full hit points. The detour over per cent rounds as the tables expect it.</summary>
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
