namespace GameHost;

/// <summary>Strikes back at those who wound him from near, and leaves his dead skill behind where he falls.</summary>
public sealed class CHellfire : CArmyDefensive
{
    private static readonly CombatProfile Own = Defender with { MovesThatHoldCast = SkillMoves.Assault, KeepsDeathReaction = true };

    private readonly Counterattack counterattack;
    private readonly DeathSummon remains;

    public CHellfire() => (counterattack, remains) = (Has(new Counterattack()), Has(new DeathSummon()));

    protected internal override CombatProfile Profile => Own;

    public override void UpdateCounterattack(CUnit victim) => counterattack.TryCounter(victim);

    public override void UpdateSenderStatus(CUnit victim) => remains.Start(victim);
}
