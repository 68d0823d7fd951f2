/*
 * Casts a passive on kills and splits skill deliveries between two paths. OnSetUp looks up the
 * passive that UpdateStructDown later casts, once for each result it holds. Deliver picks the path
 * by the effect's trajectory.
 */
namespace GameHost;

/// <summary>Raider whose skills can chain from unit to unit like lightning. Each kill triggers a passive.</summary>
public sealed class CGriffin : CArmySurprise
{
    private static readonly CombatBehaviourProfile Own = Raider with
    {
        StrikeClips = AttackClipNames.WithLeaderVariant,
        DeliversAtEvenIntervals = true,
        SummonMode = SummonCastMode.Always,
        ShowsVisualEffects = true,
        ProjectilesAreHarmless = true,
        SuddenStrikeSound = "20004800",
    };

    private readonly ChainLightningAbility chainLightning;
    private Passive thrill = Passive.None;

    public CGriffin() => chainLightning = AddAbility(new ChainLightningAbility());

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateStructDown(CUnit victim, int sid)
    {
        foreach (var result in thrill)
            CastPassive(result);
    }

    protected override void OnSetUp() => thrill = FindPassive(PassiveResultsType.Result_ADD_ATK_SPEED, filter: Passive.TriggersOnKills);

    protected override void Deliver(in SkillDeliveryRequest request)
    {
        // A Link effect skips the base delivery, because the ability runs its own routine with its
        // own delay and target check. With an Acount of 2 the chain holds at most three units: the
        // target and two more.
        if (request.Effect._trajectory == (int)Trajectory.Link)
            chainLightning.Throw(request);
        else
            base.Deliver(request);
    }
}
