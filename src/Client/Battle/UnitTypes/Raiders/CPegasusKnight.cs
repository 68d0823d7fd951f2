namespace GameHost;

/// <summary>Knight with a passive that triggers once per life, on the first damage dealt by the skill that the passive names.</summary>
public sealed class CPegasusKnight : FlyingMountRaiderBase
{
    private static readonly CombatBehaviourProfile Own = Mounted with { GroupRole = JointCastRole.PreparesCast };

    private Passive firstBlood = Passive.None;

    public CPegasusKnight() : base(impactDelay: 0.98f, summonDelay: 1.17f, mountVanishes: true) { }

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateHarmCallback(CUnit nUnit, int nSkillid)
    {
        foreach (var result in firstBlood)
        {
            if (result._conditionSid != nSkillid)
                continue;
            firstBlood = Passive.None;
            CastPassive(result);
            return;
        }
    }

    protected override void OnSetUp() =>
        firstBlood = FindPassive(PassiveResultsType.Result_SkllDamageCallback, PassiveResultSelectionMode.Every);
}
