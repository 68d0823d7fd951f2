using Engine;

namespace GameHost;

/// <summary>Slides to his target while he casts, until the skill reaches it.</summary>
public sealed class HeroFindPathTargetSword : SoldierTask
{
    protected override TreeStatus Act()
    {
        if (Unit.CurTargetUnit is null)
            return TreeStatus.Failure;
        if (!Steering.GetIsOpenAIFind())
            Steering.OpenAIFindPath(MoveType.Skill_Move);
        if (!Mind.IsInSkillDistance(Unit.CurSkillId))
            return TreeStatus.Running;
        Steering.Stop();
        return TreeStatus.Success;
    }
}
