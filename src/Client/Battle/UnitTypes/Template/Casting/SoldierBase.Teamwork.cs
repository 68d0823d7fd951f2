using System.Numerics;

namespace GameHost;

// Joint casts. The behaviour tree of the initiating soldier drives the whole fetter group and calls these members on each soldier.
public abstract partial class SoldierBase
{
    /// <summary>Casts the effect unit that must precede a skill and processes its hits immediately.</summary>
    public override void AddOneBattleSkill_Pre(CUnit? unit, Vector3 targetPositon, bool iCommon, int uid, float delay, int nIndex)
    {
        if (!HasRole(JointCastRole.PreparesCast))
            return;
        if (BattleSkillsManager.Instance.BattleSkillInfoDic.TryGetValue(uid, out var effect))
            Apply(effect, unit, targetPositon, nIndex);
        ProcessHits();
    }

    /// <summary>Cancels the current attack and cast so that the unit can join a partner's cast.</summary>
    public override void UseCooperateSkill(string message, bool isCompel)
    {
        if (!HasRole(JointCastRole.JoinsCast) || !isCompel || m_Pause)
            return;
        EndAttack();
        CancelOneHit();
        BreakInSkill(message, isCompel);
    }

    public override void UnitDeadCallback()
    {
        if (!HasRole(JointCastRole.DeathBreaksCast) || m_Pause || !Book.iCooperateType(Book.GetSkillIDCur()))
            return;
        neighbours.Clear();
        BattleToolkits.FindUnit_With_Fetter(neighbours, m_Troop?.UnitsMap, m_fetter, isForce: false);
        if (neighbours.Count < 2)
            return;
        foreach (var member in neighbours.Values)
        {
            member.BreakInSkill("BreakInCooperateSkill-2", true);
            member.GetEffectManager()?.StopAllBodyEffect();
            member.GetEffectManager()?.StopAllActionEventEffect();
        }
    }

    private bool HasRole(JointCastRole part) => (Profile.GroupRole & part) != 0;
}
