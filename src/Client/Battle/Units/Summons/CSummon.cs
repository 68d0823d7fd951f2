using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// A totem or orb that a skill sets down, and that then casts by itself in its summoner's name until its time is over.
/// The object is pooled; all that belongs to one of its lives is in <see cref="Life"/>.
/// </summary>
public sealed partial class CSummon : Component
{
    private const float ShortestLife = 0.5f;
    private const float EndingTime = 0.1f;

    private readonly TimedEffects effects;
    private Life life = null!;
    private bool isActive;

    public CSummon() => effects = new TimedEffects(this);

    /// <summary>It lives so long from now on.</summary>
    public void ReSetSummonLifeTime(float lifeTime) => (life.Time, life.Age) = (lifeTime > 0f ? lifeTime : ShortestLife, 0f);

    public void StopAllEffect() => effects.StopAll();

    protected override void OnFixedStep()
    {
        if (!isActive)
            return;
        if (life.Field is not { IsDestroyed: false, IsFighting: true } || life.Age >= life.Time && life.Lingering == 0)
        {
            isActive = false;
            StopAllEffect();
            StartRoutine(LifeTimeOut());
        }
        else if (life.Age < life.Time)
        {
            if (life.Loops || !life.HasCast)
                Watch();
            life.Age += Time.FixedStep;
        }
    }

    private void Watch()
    {
        var target = life.Target.Unit;
        if (life.Follows && target?.UnitIsDead() == false)
            Owner.Position = target.Position;
        if (life.Loops && (life.UntilNextCast -= Time.FixedStep) <= 0f)
        {
            life.UntilNextCast = life.Pause;
            Summon_UseSkill_Unit(0f, showsEffect: false);
        }
        else if (target?.UnitIsDead() == true && IsAwaited(target.m_Foe_Unit))
            Summon_UseSkill_Unit(0f, showsEffect: true);
    }

    /// <summary>Whether the target has died in the way that the object waits for.</summary>
    private bool IsAwaited(Foe_Unit killer) => life.Condition switch
    {
        SummonUseSkillCondition.ETargetDead => true,
        SummonUseSkillCondition.ETargetDeadBySid => killer._sid == life.Effect?._sid,
        SummonUseSkillCondition.ETargetDeadBySidBySender =>
            killer._sid == life.Effect?._sid && killer._uid == life.Parent?.uID,
        _ => false,
    };

    private IEnumerator LifeTimeOut()
    {
        yield return Wait.StepsFor(EndingTime);
        StopAllEffect();
        StopAllRoutines();
        if (life.SummonId != 0)
            life.Parent?.SetSummomInfo(life.SummonId, this, false);
        life.Parent?.m_deputies -= 1;
        life.Skills.ReturnEnergyBallPrefabToPool(life.Record);
    }

    private sealed class Life
    {
        public required BattlefieldLogic Field;
        public required BattleSkillsLogic Skills;
        public required EnergyBall Record;

        /// <summary>Alive or dead: nobody else gets his figure before this life is over.</summary>
        public CUnit? Parent { get => field.Exists() ? field : null; init; }

        public CHero? Hero;
        public int Camp;
        public bool Skips;

        public UnitRef Target;

        /// <summary>On the ground: where it looks for soldiers.</summary>
        public Vector3 Centre;

        /// <summary>Its own copy, whose radius may grow.</summary>
        public BattleSkillInfo? Effect;

        public SummonUseSkillCondition Condition;
        public int SummonId;
        public bool Follows;
        public float OffsetAngle;
        public float RadiusGrowth;

        /// <summary>Seconds between two casts, and between two hops of a chain.</summary>
        public float Pause;

        public float Time;
        public float Age;
        public float UntilNextCast;
        public bool HasCast;

        /// <summary>Effects whose time is not over; it outlives them. Counted also when nothing is shown.</summary>
        public int Lingering;

        public bool Loops => Condition is SummonUseSkillCondition.ELoopOnLiftTime or SummonUseSkillCondition.ELoopOnLiftTimeUseOnAwake;
    }
}
