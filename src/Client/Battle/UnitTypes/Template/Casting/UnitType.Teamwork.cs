using System.Numerics;

namespace GameHost;

// Joint casts. The tree of the soldier who begins one leads all of his fetter group through it; this is what it asks of each.
public abstract partial class UnitType
{
    /// <summary>Casts the entry that comes before a skill, and lets it take effect at once.</summary>
    public override void AddOneBattleSkill_Pre(CUnit? unit, Vector3 targetPositon, bool iCommon, int uid, float delay, int nIndex)
    {
        if (!HasRole(FetterGroupRole.PreparesCast))
            return;
        if (BattleSkillsManager.Instance.BattleSkillInfoDic.TryGetValue(uid, out var entry))
            Apply(entry, unit, targetPositon, nIndex);
        ProcessHits();
    }

    /// <summary>Drops attack and cast, to join the cast of a partner.</summary>
    public override void UseCooperateSkill(string message, bool isCompel)
    {
        if (!HasRole(FetterGroupRole.JoinsCast) || !isCompel || m_Pause)
            return;
        EndAttack();
        CancelOneHit();
        BreakInSkill(message, isCompel);
    }

    public override void UnitDeadCallback()
    {
        if (!HasRole(FetterGroupRole.DeathBreaksCast) || m_Pause || !Book.iCooperateType(Book.GetSkillIDCur()))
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

    private bool HasRole(FetterGroupRole part) => (Profile.GroupRole & part) != 0;
}
