namespace GameHost;

/// <summary>
/// Assault unit that may hit back at attackers and leaves a summoned object behind when it dies. It keeps one summoned object per id.
/// </summary>
public sealed class CDwarf : CArmyAggressivity
{
    private static readonly CombatProfile Own = Assault with
    {
        LearnsProfession = true,
        KeepsDeathReaction = true,
        StrikeClips = AttackClips.Plain,
        ShowsEntryEffects = false,
        AdditionMode = AdditionSkillMode.AllEntries,
        AdditionUsesSkillTime = true,
        MovesThatHoldCast = SkillMoves.Assault,
    };

    private readonly Counterattack counterattack;
    private readonly DeathSummon deadSummon;
    private readonly Dictionary<int, CSummon> summons = [];

    public CDwarf() => (counterattack, deadSummon) = (AddAbility(new Counterattack()), AddAbility(new DeathSummon()));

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

    /// <summary>Plays the cast's clip, but does not record the skill as the current one of the skill book.</summary>
    protected override void PlayCast(in SkillCast cast)
    {
        var current = Book.GetSkillIDCur();
        base.PlayCast(cast);
        Book.SetSkillIDCur(current);
    }
}
