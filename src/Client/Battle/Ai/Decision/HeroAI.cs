namespace GameHost;

public partial class HeroAI
{
    public virtual bool Init(CUnit? unit) => throw new NotImplementedException();

    public virtual bool CanAttack(ref CUnit? nTarget) => throw new NotImplementedException();

    public virtual bool ChangeTarget(ref CUnit? nTarget) => throw new NotImplementedException();

    public virtual bool IsInAttackDistance(bool operation) => throw new NotImplementedException();

    public virtual bool IsInSkillDistance(int nSkillID) => throw new NotImplementedException();

    public virtual int CanUseSkill() => throw new NotImplementedException();

    public virtual int CanUseForciblySkill() => throw new NotImplementedException();

    public virtual bool CheckSkillCondition(BattleSequenceSkillInfo skillInfo, int skillId) => throw new NotImplementedException();

    public virtual bool CanUseSkillId(int skillId) => throw new NotImplementedException();

    public float GetSkillRadius(int skillId) => throw new NotImplementedException();

    public int GetCooperateSkillID() => throw new NotImplementedException();

    public int GetZoariumSkillID() => throw new NotImplementedException();

    public bool BreakInSelfCurSkill() => throw new NotImplementedException();
}
