/*
 * Registers two abilities in the constructor and forwards each victim to one of them, so when to
 * hit back and how the death skill runs is decided in the abilities.
 */
namespace GameHost;

/// <summary>Defender that may hit back at attackers. Its death skill stays where it falls.</summary>
public sealed class CHellfire : CArmyDefensive
{
    /// <summary>
    /// The with expression copies Defender, so these two settings leave the shared profile
    /// unchanged.
    /// </summary>
    private static readonly CombatBehaviourProfile Own =
        Defender with { MovesThatExtendCast = SkillMoveTypeSet.Assault, KeepsDeathReaction = true };

    private readonly CounterattackAbility counterattackAbility;
    private readonly DeathSkillObjectAbility deathSkillObject;

    public CHellfire() =>
        (counterattackAbility, deathSkillObject) = (AddAbility(new CounterattackAbility()), AddAbility(new DeathSkillObjectAbility()));

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateCounterattack(CUnit victim) => counterattackAbility.TryCounterattack(victim);

    public override void UpdateSenderStatus(CUnit victim) => deathSkillObject.Start(victim);
}
