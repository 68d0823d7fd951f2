using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Conditions tested by active and passive skills. The sign of a comparison selects less, equal or greater.</summary>
public partial class CUnit
{
    private const int MinLongSkillId = 100_000;
    private const int StepsPerSecond = (int)(1f / Time.FixedStep);

    public bool IsDefaultAttack(int skillID) => skillID >= MinLongSkillId && skillID % 1000 == 0;

    public bool IsHaveAttributeType(PassiveResults result, int _psid) =>
        result._needAttributesid == 0
        || m_BufferManager.GetAttribute_Status((SAttribute)result._needAttributesid, (SBuffSbuffCategory)result._sbuffCategory);

    public bool IsHaveAttributeType(int _identifiers) => _identifiers == 0 || m_BufferManager.GetAttribute_Status(_identifiers);

    public bool IsHaveSequelaeType(PassiveResults result, int _psid) =>
        result._needSequelaeid == 0
        || m_BufferManager.GetSequelae_Status((Sequelae)result._needSequelaeid, (SBuffSbuffCategory)result._sbuffCategory);

    public bool IsHaveSequelae(int _identifiers) =>
        _identifiers == 0 || m_BufferManager.GetSequelae_Status(_identifiers, default(StatusEffectKey));

    public bool TargetIsOnBehind(CUnit target)
    {
        var toTarget = (target.Position - Position).ToGround();
        return toTarget != Vector2.Zero && Vector2.Dot(Owner.Forward.ToGround(), toTarget) <= 0f;
    }

    /// <summary>Here, "equal" means that the defence is at least the given fraction of the sender's.</summary>
    public bool UpdateDef_Compare_Pas(CUnit sender, PassiveResults result, int _psid)
    {
        var limit = sender.DefUpdate * result._percent_c.v;
        return result._compare_c == 0 ? limit - DefUpdate <= 0.000001f : Compare(DefUpdate, result._compare_c, limit);
    }

    public bool UpdateMaxHp_Compare_Pas(CUnit sender, PassiveResults result, int _psid) => CompareRatio(MaxHp, sender.MaxHp, result);

    public bool UpdateATK_Compare_Pas(CUnit sender, PassiveResults result, int _psid) => CompareRatio(Atk, sender.Atk, result);

    public bool UpdateLife_Compare_Pas(PassiveResults result, int _psid) =>
        Compare(CurHp, result._compare_c, FractionOfHp(result._percent_c) + result._value_c.v);

    public bool UpdateDistance_Compare_Pas(Vector3 origin, PassiveResults result, int _psid) =>
        Compare(Vector3.Distance(origin, Position), result._compare_c, result._percent_c.v);

    public bool CheckHpOnce(float nProportion, int nFlag) => Compare(CurHp, nFlag, FractionOfHp(nProportion));

    /// <summary>Like <see cref="CheckHpOnce"/>, after adding 1 to <paramref name="times"/> and multiplying the fraction by it.</summary>
    public bool CheckHpMore(float nProportion, int nFlag, ref int times) => CheckHpOnce(++times * nProportion, nFlag);

    /// <summary>Tests whether the soldier has lost this percentage of HP, no later than this many seconds after its first wound.</summary>
    public bool CheckGetHurtOnTime(int seconds, float percent)
    {
        var firstHurt = GetFirstGetHurtTime();
        return firstHurt != NeverHurt && (BFLogic.StepsFought - firstHurt) / StepsPerSecond <= seconds
            && Math.Abs(mHpReduceTotal) >= FractionOfHp(percent) / 100;
    }

    public virtual void HpChangeCallback()
    {
        m_PassivenessManager.DoConditionPassivitySkill(PassiveResultsType.Conditions_Compare_HP_Once);
        m_PassivenessManager.DoConditionPassivitySkill(PassiveResultsType.Conditions_Compare_HP_More);
    }

    private static bool Compare(double value, int comparison, double limit) => value.CompareTo(limit) == Math.Sign(comparison);

    /// <summary>
    /// Whether the ratio of this soldier's value to the other's is less than, equal to or greater than the limit of a passive result, as
    /// the result demands. The ratio is truncated to an integer, and 0 if the other's value is 0.
    /// </summary>
    private static bool CompareRatio(int own, int other, PassiveResults result) =>
        Compare(other == 0 ? 0 : own / other, result._compare_c, result._percent_c.v);

    private int FractionOfHp(float fraction) => (int)(MaxHp * fraction);
}
