namespace GameHost;

public sealed class HeroChangeTreeToAttack : SoldierDeed
{
    protected override void Do()
    {
        if (Unit.CurTargetUnit == Unit)
            Unit.CurTargetUnit = null;
        Unit.ChangeBehaviorTree(BehaviorTreeType.Attack);
    }
}

public sealed class HeroChangeTreeToSkill : SoldierDeed
{
    protected override void Do() => Unit.ChangeBehaviorTree(BehaviorTreeType.Skill);
}

/// <summary>Goes over to the tree that he has asked for, if any.</summary>
public sealed class HeroChangeTreeToSkillType : SoldierDeed
{
    protected override void Do()
    {
        if (SkillTrees.TreeFor(Unit.UnitSkillTreeChangeType) is { } tree)
            Unit.ChangeBehaviorTree(tree);
        Unit.UnitSkillTreeChangeType = SkillTreeChangeType.None;
    }
}
