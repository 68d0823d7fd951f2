using System.Numerics;

namespace GameHost;

/// <summary>
/// Raider that jumps, shoots in all directions and may target the last attacker with a skill. Killing skills apply follow-up effect units,
/// and death triggers a skill.
/// </summary>
public sealed class CHarpy : CArmySurprise
{
    private static readonly CombatBehaviourProfile Own = Leaper with
    {
        Regenerates = true,
        AdditionEffectSelection = AdditionEffectSelectionMode.All,
        SkillShot = ProjectileFlightProfile.Bullet(speed: 60, angle: 2),
        DeliveryMethods = new() { [Trajectory.MultipleBullet] = MultiTargetShotSkillDelivery.ShootAround },
        ShowsVisualEffects = true,
        MovesWithArrivalClip = SkillMoveTypeSet.Jumps,
        SuddenStrikeSound = "20030800",
    };

    private readonly DeathSkillAbility deadSkill;
    private UnitRef lastAttacker;

    public CHarpy() => deadSkill = AddAbility(new DeathSkillAbility { ResultSelection = PassiveResultSelectionMode.ByPosition });

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateSenderStatus(CUnit victim) => deadSkill.Start(victim);

    public override void UpdateStructDown(CUnit victim, int sid) => KillTriggeredEffects.CastFollowUpsOnKiller(this, victim, sid);

    public override void UnderAttackCallback(CUnit? sender) => lastAttacker = sender;

    /// <summary>
    /// Rolls separately for each skill that can strike back. The comparison includes 0, so even a chance of 0 succeeds in 1 % of cases.
    /// </summary>
    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        foreach (var skill in Book.GetSkillsMap().Values)
        {
            if (CanStrikeBack(skill, sender) && Util.Random(0, 100) <= skill._strikeBackPercent)
                m_strikeBackTarget = sender;
        }
    }

    protected override void OnSetUp() => lastAttacker = default;

    protected override SkillCastPlan AdjustCast(in SkillCastPlan plan) =>
        plan.Type == SkillsType.Initiative && StrikesBack(plan.Skill) && lastAttacker.Unit is { } attacker && attacker.IsAlive()
            ? plan with { Target = attacker }
            : plan;

    private static bool StrikesBack(BattleSequenceSkillInfo skill) => skill._conditionType == (int)ConditionType.STRIKE_BACK;

    private bool CanStrikeBack(BattleSequenceSkillInfo skill, CUnit attacker) =>
        StrikesBack(skill)
        && Get_Unit_CD_Time_Cur(skill._sid) <= 0
        && Vector3.Distance(Position, attacker.Position with { Y = Position.Y }) <= SkillRange(skill) + attacker.m_radius;
}
