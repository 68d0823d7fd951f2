/*
 * Hands a unit over to another behaviour tree through ChangeBehaviorTree. The switch for skill
 * movement acts on the request that HeroIsSkillChangeType stored on the unit.
 */
namespace GameHost;

public sealed class HeroChangeTreeToAttack : AlwaysSucceedingSoldierTask
{
    protected override void Execute()
    {
        // Otherwise the unit would enter the attack tree with itself as the target.
        if (Unit.CurTargetUnit == Unit)
            Unit.CurTargetUnit = null;
        Unit.ChangeBehaviorTree(BehaviorTreeType.Attack);
    }
}

public sealed class HeroChangeTreeToSkill : AlwaysSucceedingSoldierTask
{
    protected override void Execute() => Unit.ChangeBehaviorTree(BehaviorTreeType.Skill);
}

/// <summary>Switches to the behaviour tree that the unit has requested, if any.</summary>
public sealed class HeroChangeTreeToSkillType : AlwaysSucceedingSoldierTask
{
    protected override void Execute()
    {
        if (BehaviourTreeByMoveType.TreeFor(Unit.UnitSkillTreeChangeType) is { } tree)
            Unit.ChangeBehaviorTree(tree);
        // Cleared even if no tree matched, so a later run does not repeat the switch.
        Unit.UnitSkillTreeChangeType = SkillTreeChangeType.None;
    }
}
