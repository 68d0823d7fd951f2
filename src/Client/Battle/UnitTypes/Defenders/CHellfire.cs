namespace GameHost;

/// <summary>Defender that may hit back at attackers. Its death skill stays where it falls.</summary>
public sealed class CHellfire : CArmyDefensive
{
    private static readonly CombatProfile Own = Defender with { MovesThatHoldCast = SkillMoves.Assault, KeepsDeathReaction = true };

    private readonly Counterattack counterattack;
    private readonly DeathSummon remains;

    public CHellfire() => (counterattack, remains) = (AddAbility(new Counterattack()), AddAbility(new DeathSummon()));

    protected internal override CombatProfile Profile => Own;

    public override void UpdateCounterattack(CUnit victim) => counterattack.TryCounter(victim);

    public override void UpdateSenderStatus(CUnit victim) => remains.Start(victim);
}
