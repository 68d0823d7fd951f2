/*
 * Splits the entries of a cast in two: those that count as missiles go through one HeldMissiles
 * ability, the others take the inherited delivery. StartEntries shows the missile in hand, Deliver
 * throws it and BreakInSkill drops it, so the three depend on that ability's state. OnCreate
 * stores the root height that ProjectileOffset later adds. Apart from casts, UpdateHiterCallback
 * answers hits with burn harm while the flame status is on.
 */
using System.Numerics;

namespace GameHost;

/// <summary>A lord who never leaves his place. He hurls balls and missiles, summons, and while aflame burns whoever wounds him.</summary>
public abstract class Colossus : UnitType
{
    /// <summary>To suppressions of the second category, at every level.</summary>
    private const string StandingImmunity = "1003002";

    private readonly HeldMissiles missiles;
    private float rootHeight;

    protected Colossus() => missiles = Has(new HeldMissiles(Homing));

    protected static ShotProfile Homing => ShotProfile.MagicBall(speed: 80, angle: 3, follows: true);

    protected static CombatProfile Rooted { get; } = new()
    {
        AdditionMode = AdditionMode.AllEntries,
        SummonMode = SummonMode.Always,
        SkillShot = Homing with { Follows = false },
        DeliveryMethods = new() { [Trajectory.Link] = DeliveryMethods.Hit, [Trajectory.Disperse] = DeliveryMethods.Hit },
        ShowsCourse = true,
        HitsSurviveDeath = true,
    };

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        var flame = m_Strengthen_Flame;
        var entries = BattleSkillsManager.Instance.BattleSkillInfoDic;
        if (!flame.m_Strengthen_Flame_Status || !entries.TryGetValue(flame.m_BattleUid, out var burn))
            return;
        // The attacker's type picks the number of answers: with a near multiple of 2, a
        // near-distance attacker is harmed twice, while a type other than these two gives 0 and
        // the loop does not run.
        var answers = nTypeS switch
        {
            WarriorType.Near_Distance_Warrior => flame.m_Strengthen_Flame_Multiple_Near,
            WarriorType.Long_Distance_Warrior => flame.m_Strengthen_Flame_Multiple_Long,
            _ => 0,
        };
        for (var i = 0; i < answers; i++)
            Executor.HarmFunction(this, sender, burn, sender.Position);
    }

    public override void BreakInSkill(string message, bool isCompel)
    {
        base.BreakInSkill(message, isCompel);
        missiles.Drop();
    }

    /// <summary>The height of his model's root is taken before a clip can move it: rules do not depend on what is posed.</summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        rootHeight = ModeBip?.LocalPosition.Y ?? 0f;
    }

    protected override void OnReset() => GetBufferManager().GrantInnateImmunity(StandingImmunity);

    protected override void OnSetUp() => m_binding = true;

    protected override void StartEntries(in SkillCast cast)
    {
        // Additions and summons put no missile in hand.
        if (!cast.IsAddition && cast.Type != SkillsType.Summon_Skill)
            missiles.ShowInHand(cast.Skill);
        base.StartEntries(cast);
    }

    protected override void Deliver(in AimedEntry aimed)
    {
        if (HeldMissiles.IsMissile(aimed.Entry))
            missiles.Throw(aimed);
        else
            base.Deliver(aimed);
    }

    /// <summary>
    /// Entries other than missiles are raised by the unit's own height plus that of its root: at Y
    /// 2 with a root height of 3, the base offset grows by 5.
    /// </summary>
    protected override Vector3 ProjectileOffset(BattleSkillInfo entry) =>
        base.ProjectileOffset(entry) + (HeldMissiles.IsMissile(entry) ? 0f : Position.Y + rootHeight) * Vector3.UnitY;
}
