using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Her skills fall scattered around their target, or follow whom she fights. She has an aura, and one skill of hers grows with the
/// number of those whom she has harmed.
/// </summary>
public sealed class CElvesQueen : CArmyMagic
{
    private const string MagicNode = "Bip/Particle_View/FX_20018_Magic";

    private static readonly ShotProfile Bolt = ShotProfile.Bullet(speed: 40, angle: 2);

    private static readonly CombatProfile Own = new()
    {
        AttackShot = Bolt,
        SkillShot = Bolt,
        ShowsCourse = true,
        AdditionMode = AdditionMode.AllEntries,
        AdditionUsesSkillTime = true,
        AdditionEndsAttack = true,
    };

    private readonly AccumulatedHitEffects accumulatedEffects;
    private SceneObject? magic;

    public CElvesQueen()
    {
        Has(new Aura());
        accumulatedEffects = Has(new AccumulatedHitEffects());
    }

    protected internal override CombatProfile Profile => Own;

    protected override List<SattributeData> ExtraEffects => accumulatedEffects.Effects;

    public override void UpdateHarmCallback(CUnit? nUnit, int nSkillid) => accumulatedEffects.Count(nUnit);

    public override bool Atk_Projectile_Callback(int sid, int m_additionID, CUnit? target, Vector3 targetPos)
    {
        AddToShot(m_additionID, target, targetPos);
        return true;
    }

    /// <summary>Her clips show her light with any number but 0.</summary>
    public void UpdateMagicEffect(AnimationEvent sent) => magic?.Active = sent.Int != 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        magic = Owner.Child(MagicNode);
    }

    protected override void OnReset() => magic?.Active = false;

    protected override void StartEntries(in SkillCast cast)
    {
        accumulatedEffects.ConsumeFor(cast.Sid);
        StartAllEntries(cast);
        GetBufferManager().CleanAttribute((int)Identifiers.UseUidExtTypeBeforeStatus);
    }

    protected override void Deliver(in AimedEntry aimed)
    {
        var way = (Trajectory)aimed.Entry._trajectory;
        if (way == Trajectory.Channel)
            StartRoutine(Channelling(aimed));
        else
            base.Deliver(way is Trajectory.Bullet or Trajectory.Link or Trajectory.Disperse ? aimed : QuadrantScatter.Scatter(aimed));
    }

    /// <summary>Only the point follows whom she fights now; the entry's target stays.</summary>
    private IEnumerator Channelling(AimedEntry aimed)
    {
        var entry = aimed.Entry;
        yield return Wait.StepsFor(entry._sDelay_takeHand);
        var enemy = CurTargetUnit;
        aimed = QuadrantScatter.Scatter(enemy.IsAlive() ? aimed with { Point = enemy.Position } : aimed);
        HitAfter(entry._sDelay_hithand, aimed);
        ShowCourseAfter(entry._sDelay_takeHand, aimed);
    }
}
