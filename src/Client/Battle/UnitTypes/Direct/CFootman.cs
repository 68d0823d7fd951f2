namespace GameHost;

/// <summary>Fallback for unknown unit types. On death it casts its death skill, or summons a new unit from its body.</summary>
public sealed class CFootman : InfantryUnit
{
    private static readonly CombatBehaviourProfile Own =
        OnFoot with { CanActDuringCastWithoutClip = true, RefusalMessages = CastRejectionLogMessages.NamingTheSkill };

    private readonly Resurgence resurgence;
    private readonly DeathSkillAbility deadSkill;

    public CFootman()
    {
        resurgence = AddAbility(new Resurgence(PassiveResultsType.Result_Resurgence_Summon, summonDelay: 1.5f) { ImpactDelay = 0.1f });
        deadSkill = AddAbility(new DeathSkillAbility());
    }

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateSenderStatus(CUnit victim)
    {
        resurgence.Start(victim);
        deadSkill.Start(victim);
    }
}
