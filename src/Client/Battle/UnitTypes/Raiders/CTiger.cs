/*
 * Combines the jumping profile with a kill counter that is kept in an ability, so the class itself
 * holds no count.
 */
namespace GameHost;

/// <summary>Raider that jumps and gains attack after every few kills.</summary>
public sealed class CTiger : CArmySurprise
{
    private static readonly CombatBehaviourProfile Own = Leaper with
    {
        StrikeClips = AttackClipNames.WithLeaderVariant,
        AdditionEffectSelection = AdditionEffectSelectionMode.All,
        HitsNeedLivingTarget = true,
        ProjectilesAreHarmless = true,
        MovesWithArrivalClip = SkillMoveTypeSet.Jumps,
        SuddenStrikeSound = "20030800",
    };

    private readonly AttackBonusStacksAbility attackBonusStacks;

    public CTiger() => attackBonusStacks = AddAbility(new AttackBonusStacksAbility());

    protected internal override CombatBehaviourProfile Profile => Own;

    /// <summary>
    /// Each reported kill counts alike, since neither the victim nor the skill is looked at.
    /// </summary>
    public override void UpdateStructDown(CUnit victim, int sid) => attackBonusStacks.CountKill();
}
