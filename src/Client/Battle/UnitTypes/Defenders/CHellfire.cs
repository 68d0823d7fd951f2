namespace GameHost;

/// <summary>Strikes back at those who wound him from near, and leaves his dead skill behind where he falls.</summary>
public sealed class CHellfire : CArmyDefensive
{
    private static readonly UnitForm Own = Defender with { CastAwaits = Moves.Assault, KeepsDeathReaction = true };

    private readonly Counterattack counterattack;
    private readonly DeadSummon remains;

    public CHellfire() => (counterattack, remains) = (Has(new Counterattack()), Has(new DeadSummon()));

    protected internal override UnitForm Form => Own;

    public override void UpdateCounterattack(CUnit victim) => counterattack.Answer(victim);

    public override void UpdateSenderStatus(CUnit victim) => remains.Start(victim);
}
