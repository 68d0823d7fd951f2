using System.Numerics;

namespace GameHost;

/// <summary>
/// Leaps, shoots in all directions, and may strike back at who wounds her. Her skills' kills reward her, and her death goes off.
/// </summary>
public sealed class CHarpy : CArmySurprise
{
    private static readonly CombatProfile Own = Leaper with
    {
        Regenerates = true,
        AdditionMode = AdditionMode.AllEntries,
        SkillShot = ShotProfile.Bullet(speed: 60, angle: 2),
        DeliveryMethods = new() { [Trajectory.MultipleBullet] = ProjectileVolley.ShootAround },
        ShowsCourse = true,
        MovesWithArrivalClip = SkillMoves.Jumps,
        SuddenStrikeSound = "20030800",
    };

    private readonly DeathSkill deadSkill;
    private UnitRef lastAttacker;

    public CHarpy() => deadSkill = Has(new DeathSkill { Match = PassiveMatchMode.ByPosition });

    protected internal override CombatProfile Profile => Own;

    public override void UpdateSenderStatus(CUnit victim) => deadSkill.Start(victim);

    public override void UpdateStructDown(CUnit victim, int sid) => KillRewards.CastFollowUps(this, victim, sid);

    public override void UnderAttackCallback(CUnit? sender) => lastAttacker = sender;

    /// <summary>Each skill that could answer draws for itself. Even a chance of 0 comes up once in a hundred.</summary>
    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        foreach (var skill in Book.GetSkillsMap().Values)
        {
            if (CanAnswer(skill, sender) && Util.Random(0, 100) <= skill._strikeBackPercent)
                m_strikeBackTarget = sender;
        }
    }

    protected override void OnSetUp() => lastAttacker = default;

    protected override SkillCast AdjustCast(in SkillCast cast) =>
        cast.Type == SkillsType.Initiative && StrikesBack(cast.Skill) && lastAttacker.Unit is { } attacker && attacker.IsAlive()
            ? cast with { Target = attacker }
            : cast;

    private static bool StrikesBack(BattleSequenceSkillInfo skill) => skill._conditionType == (int)ConditionType.STRIKE_BACK;

    private bool CanAnswer(BattleSequenceSkillInfo skill, CUnit attacker) =>
        StrikesBack(skill)
        && Get_Unit_CD_Time_Cur(skill._sid) <= 0
        && Vector3.Distance(Position, attacker.Position with { Y = Position.Y }) <= SkillRange(skill) + attacker.m_radius;
}
