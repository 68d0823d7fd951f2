using System.Numerics;

namespace GameHost;

public partial class BattleSkillsLogic
{
    public bool SummonFunction_Unit(CUnit sender, CUnit? target, BattleSkillInfo effect, Vector3 position, string? script, int index)
        => throw new NotImplementedException();

    public bool SummonFunction_Hero(CHero hero, CUnit? target, BattleSkillInfo effect, Vector3 position, string? script)
        => throw new NotImplementedException();

    public bool SummonFunction_EnergyBall_Part(
        CUnit sender, Dictionary<uint, CUnit>? units, BattleSkillInfo effect, Vector3 position, string? script, int index)
        => throw new NotImplementedException();

    public bool UseSkill_Summon(CUnit parent, BattleSequenceSkillInfo skill, CUnit? target, Vector3 position, float lifeTime, bool skip)
        => throw new NotImplementedException();

    public bool UseSkill_Summon(CUnit parent, BattleSkillInfo effect, CUnit? target, Vector3 position, float lifeTime, bool skip)
        => throw new NotImplementedException();
}
