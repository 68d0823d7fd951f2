namespace GameHost;

/// <summary>Strikes back at those who strike him, leaves something behind when he falls, and has one summoned object of each id.</summary>
public sealed class CDwarf : CArmyAggressivity
{
    private static readonly CombatProfile Own = Assault with
    {
        LearnsProfession = true,
        KeepsDeathReaction = true,
        StrikeClips = AttackClips.Plain,
        ShowsCourse = false,
        AdditionMode = AdditionMode.AllEntries,
        AdditionUsesSkillTime = true,
        MovesThatHoldCast = SkillMoves.Assault,
    };

    private readonly Counterattack counterattack;
    private readonly DeathSummon deadSummon;
    private readonly Dictionary<int, CSummon> summons = [];

    public CDwarf() => (counterattack, deadSummon) = (Has(new Counterattack()), Has(new DeathSummon()));

    protected internal override CombatProfile Profile => Own;

    public override void UpdateCounterattack(CUnit victim) => counterattack.TryCounter(victim);

    public override void UpdateSenderStatus(CUnit victim) => deadSummon.Start(victim);

    public override CSummon? GetSummomInfo(int id) => summons.GetValueOrDefault(id);

    public override void SetSummomInfo(int id, CSummon summon, bool nFlag)
    {
        if (nFlag)
            summons[id] = summon;
        else
            summons.Remove(id);
    }

    protected override void OnReset() => summons.Clear();

    /// <summary>A cast does not become the current skill of his book.</summary>
    protected override void PlayCast(in SkillCast cast)
    {
        var current = Book.GetSkillIDCur();
        base.PlayCast(cast);
        Book.SetSkillIDCur(current);
    }
}
