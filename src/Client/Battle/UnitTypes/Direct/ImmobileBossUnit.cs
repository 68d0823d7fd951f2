using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Immobile bosses. They throw magic balls and missiles, summon, and burn attackers while a flame effect is active.</summary>
public abstract class ImmobileBossUnit : SoldierBase
{
    /// <summary>
    /// Immunity that the boss always has, as a code of the skill tables: it blocks all suppressing effects of the second category.
    /// </summary>
    private const string InnateImmunityCode = "1003002";

    private readonly HeldMissileVisualsAbility heldMissiles;
    private float rootHeight;

    protected ImmobileBossUnit() => heldMissiles = AddAbility(new HeldMissileVisualsAbility(Homing));

    protected static ProjectileFlightProfile Homing => ProjectileFlightProfile.MagicBall(speed: 80, angle: 3, follows: true);

    protected static CombatBehaviourProfile Rooted { get; } = new()
    {
        AdditionEffectSelection = AdditionEffectSelectionMode.All,
        SummonMode = SummonCastMode.Always,
        SkillShot = Homing with { FollowsTarget = false },
        DeliveryMethods = new()
        {
            [Trajectory.Link] = TrajectoryDeliveryMap.Hit,
            [Trajectory.Disperse] = TrajectoryDeliveryMap.Hit,
        },
        ShowsVisualEffects = true,
        HitsSurviveDeath = true,
    };

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        var flame = m_Strengthen_Flame;
        var entries = BattleSkillsManager.Instance.BattleSkillInfoDic;
        if (!flame.m_Strengthen_Flame_Status || !entries.TryGetValue(flame.m_BattleUid, out var burn))
            return;
        var hitCount = nTypeS switch
        {
            WarriorType.Near_Distance_Warrior => flame.m_Strengthen_Flame_Multiple_Near,
            WarriorType.Long_Distance_Warrior => flame.m_Strengthen_Flame_Multiple_Long,
            _ => 0,
        };
        if (hitCount < 1 || FollowUpChain.Extend(burn, this) is not { } chain)
            return;
        using var cause = new RoutineContext(chain);
        for (var i = 0; i < hitCount; i++)
            Executor.HarmFunction(this, sender, burn, sender.Position);
    }

    public override void BreakInSkill(string message, bool isCompel)
    {
        base.BreakInSkill(message, isCompel);
        heldMissiles.Drop();
    }

    /// <summary>
    /// Stores the height of the model's root, at which projectiles start, before a clip can change it. The outcome of a battle must not
    /// depend on the current pose.
    /// </summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        rootHeight = ModeBip?.LocalPosition.Y ?? 0f;
    }

    protected override void OnReset() => GetBufferManager().GrantInnateImmunity(InnateImmunityCode);

    protected override void OnSetUp() => m_binding = true;

    protected override void StartDeliveries(in SkillCastPlan plan)
    {
        if (!plan.IsAddition && plan.Type != SkillsType.Summon_Skill)
            heldMissiles.ShowInHand(plan.Skill);
        base.StartDeliveries(plan);
    }

    protected override void Deliver(in SkillDeliveryRequest request)
    {
        if (HeldMissileVisualsAbility.IsMissile(request.Effect))
            heldMissiles.Throw(request);
        else
            base.Deliver(request);
    }

    protected override Vector3 ProjectileOffset(BattleSkillInfo effect) =>
        base.ProjectileOffset(effect) + (HeldMissileVisualsAbility.IsMissile(effect) ? 0f : Position.Y + rootHeight) * Vector3.UnitY;
}
