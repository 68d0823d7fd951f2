namespace GameHost;

/// <summary>
/// Assault unit that may hit back at attackers and leaves a summoned object behind when it dies. It keeps one summoned object per id.
/// </summary>
public sealed class CDwarf : CArmyAggressivity
{
    private static readonly CombatBehaviourProfile Own = Assault with
    {
        LearnsProfessionalSkill = true,
        KeepsDeathReaction = true,
        StrikeClips = AttackClipNames.Plain,
        ShowsVisualEffects = false,
        AdditionEffectSelection = AdditionEffectSelectionMode.All,
        AdditionUsesSkillTime = true,
        MovesThatExtendCast = SkillMoveTypeSet.Assault,
    };

    private readonly CounterattackAbility counterattackAbility;
    private readonly DeathSkillObjectAbility deathSkillObject;
    private readonly Dictionary<int, CSummon> summons = [];

    public CDwarf() => (counterattackAbility, deathSkillObject) =
        (AddAbility(new CounterattackAbility()), AddAbility(new DeathSkillObjectAbility()));

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateCounterattack(CUnit victim) => counterattackAbility.TryCounterattack(victim);

    public override void UpdateSenderStatus(CUnit victim) => deathSkillObject.Start(victim);

    public override CSummon? GetSummomInfo(int id) => summons.GetValueOrDefault(id);

    public override void SetSummomInfo(int id, CSummon summon, bool nFlag)
    {
        if (nFlag)
            summons[id] = summon;
        else
            summons.Remove(id);
    }

    protected override void OnReset() => summons.Clear();

    /// <summary>Plays the cast's clip. Unlike the base method, does not record the skill as the current one in the skill book.</summary>
    protected override void PlayCast(in SkillCastPlan plan)
    {
        var current = Book.GetSkillIDCur();
        base.PlayCast(plan);
        Book.SetSkillIDCur(current);
    }
}
