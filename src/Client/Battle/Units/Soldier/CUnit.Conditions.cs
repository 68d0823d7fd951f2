/*
 * Sorts skill ids into unique skills and default attacks by their number alone, without looking at
 * the soldier or the skill's data. The other conditions have bodies that throw
 * NotImplementedException, and the virtual ones among them can be overridden by a unit type.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>What skills and passive skills ask about him before they act. The sign of a comparison says less, equal or greater.</summary>
public partial class CUnit
{
    /// <summary>
    /// Ids below this fail both tests below, whatever their last three digits are, so 5100 is
    /// neither a unique skill nor a default attack.
    /// </summary>
    private const int LeastLongSkillId = 100_000;

    /// <summary>
    /// The last three digits decide: 100100 leaves 100 and passes, while 100101 leaves 101 and
    /// fails.
    /// </summary>
    public static bool IsUniqueSkill(int skillID) => skillID >= LeastLongSkillId && skillID % 1000 == 100;

    /// <summary>
    /// Ids that are multiples of 1000 pass, such as 100000 or 123000. The lower bound also keeps
    /// out 0, whose remainder is 0 too.
    /// </summary>
    public static bool IsDefaultAttack(int skillID) => skillID >= LeastLongSkillId && skillID % 1000 == 0;

    public bool IsHaveAttributeType(PassiveResults result, int _psid) => throw new NotImplementedException();

    public bool IsHaveAttributeType(int _identifiers) => throw new NotImplementedException();

    public bool IsHaveSequelaeType(PassiveResults result, int _psid) => throw new NotImplementedException();

    public bool IsHaveSequelaeType(int nSequelaeid) => throw new NotImplementedException();

    public bool IsHaveSequelae(int _identifiers) => throw new NotImplementedException();

    public bool TargetIsOnBehind(CUnit target) => throw new NotImplementedException();

    public virtual bool UpdateDef_Compare_Pas(CUnit sender, PassiveResults result, int _psid) => throw new NotImplementedException();

    public virtual bool UpdateMaxHp_Compare_Pas(CUnit sender, PassiveResults result, int _psid) => throw new NotImplementedException();

    public virtual bool UpdateATK_Compare_Pas(CUnit sender, PassiveResults result, int _psid) => throw new NotImplementedException();

    public virtual bool UpdateLife_Compare_Pas(PassiveResults result, int _psid) => throw new NotImplementedException();

    public virtual bool UpdateDistance_Compare_Pas(Vector3 origin, PassiveResults result, int _psid) => throw new NotImplementedException();

    public bool CheckHpOnce(float nProportion, int nFlag) => throw new NotImplementedException();

    public bool CheckHpMore(float nProportion, int nFlag, ref int times) => throw new NotImplementedException();

    public bool CheckGetHurtOnTime(int seconds, float percent) => throw new NotImplementedException();

    public virtual void HpChangeCallback() => throw new NotImplementedException();
}
