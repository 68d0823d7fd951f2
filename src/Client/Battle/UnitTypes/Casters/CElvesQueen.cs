using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Caster whose skills scatter around their target or follow its current opponent. It casts a passive on itself every second, and
/// gains extra effects for harming many different units.
/// </summary>
public sealed class CElvesQueen : CArmyMagic
{
    private const string MagicNode = "Bip/Particle_View/FX_20018_Magic";

    private static readonly ProjectileFlightProfile Bolt = ProjectileFlightProfile.Bullet(speed: 40, angle: 2);

    private static readonly CombatBehaviourProfile Own = new()
    {
        AttackShot = Bolt,
        SkillShot = Bolt,
        ShowsVisualEffects = true,
        AdditionEffectSelection = AdditionEffectSelectionMode.All,
        AdditionUsesSkillTime = true,
        AdditionEndsAttack = true,
    };

    private readonly HarmedUnitStacksAbility harmedUnitStacks;
    private SceneObject? magic;

    public CElvesQueen()
    {
        AddAbility(new PeriodicSelfCastAbility());
        harmedUnitStacks = AddAbility(new HarmedUnitStacksAbility());
    }

    protected internal override CombatBehaviourProfile Profile => Own;

    protected override List<SattributeData> ExtraEffects => harmedUnitStacks.Effects;

    public override void UpdateHarmCallback(CUnit? nUnit, int nSkillid) => harmedUnitStacks.CountHarmedUnit(nUnit);

    public override bool Atk_Projectile_Callback(int sid, int m_additionID, CUnit? target, Vector3 targetPos)
    {
        DeliverAdditionEffect(m_additionID, target, targetPos);
        return true;
    }

    /// <summary>Event handler of animation clips: 0 hides the magic effect, any other number shows it.</summary>
    public void UpdateMagicEffect(AnimationEvent clipEvent) => magic?.Active = clipEvent.Int != 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        magic = Owner.Child(MagicNode);
    }

    protected override void OnReset() => magic?.Active = false;

    protected override void StartDeliveries(in SkillCastPlan plan)
    {
        harmedUnitStacks.UpdateEffectsForCast(plan.Sid);
        StartAllDeliveries(plan);
        GetBufferManager().CleanAttribute((int)Identifiers.UseUidExtTypeBeforeStatus);
    }

    protected override void Deliver(in SkillDeliveryRequest request)
    {
        var trajectory = (Trajectory)request.Effect._trajectory;
        if (trajectory == Trajectory.Channel)
            StartRoutine(Channelling(request));
        else
            base.Deliver(trajectory is Trajectory.Bullet or Trajectory.Link or Trajectory.Disperse
                ? request
                : SkillQuadrantScatter.Scatter(request));
    }

    /// <summary>
    /// Routine that delivers a channelled effect unit after its time in the caster's hand. It lands near the unit that the caster fights by
    /// then, but its target remains the original one.
    /// </summary>
    private IEnumerator Channelling(SkillDeliveryRequest request)
    {
        var effect = request.Effect;
        yield return Wait.StepsFor(effect._sDelay_takeHand);
        var enemy = CurTargetUnit;
        request = SkillQuadrantScatter.Scatter(enemy.IsAlive() ? request with { Point = enemy.Position } : request);
        HitAfter(effect._sDelay_hithand, request);
        ShowVisualEffectAfter(effect._sDelay_takeHand, request);
    }
}
