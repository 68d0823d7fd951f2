using Engine;

namespace GameHost;

/// <summary>Moves to the target during the cast until the skill reaches it.</summary>
public sealed class HeroFindPathTargetSword : SoldierTask
{
    protected override BehaviourStatus Act()
    {
        if (Unit.CurTargetUnit is null)
            return BehaviourStatus.Failure;
        if (!Steering.GetIsOpenAIFind())
            Steering.OpenAIFindPath(MoveType.Skill_Move);
        if (!Ai.IsInSkillDistance(Unit.CurSkillId))
            return BehaviourStatus.Running;
        Steering.Stop();
        return BehaviourStatus.Success;
    }
}
