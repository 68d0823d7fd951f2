using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// A totem or orb that a skill sets down, and that then casts by itself in its summoner's name until its time is over.
/// The object is pooled; all that belongs to one of its lives is in <see cref="SummonState"/>.
/// </summary>
public sealed partial class CSummon : Component
{
    private const float MinLifeTime = 0.5f;
    private const float EndingTime = 0.1f;

    private readonly TimedEffects effects;
    private SummonState summonState = null!;
    private bool isActive;

    public CSummon() => effects = new TimedEffects(this);

    /// <summary>It lives so long from now on.</summary>
    public void ReSetSummonLifeTime(float lifeTime) => (summonState.Time, summonState.Age) = (lifeTime > 0f ? lifeTime : MinLifeTime, 0f);

    public void StopAllEffect() => effects.StopAll();

    protected override void OnFixedStep()
    {
        if (!isActive)
            return;
        if (summonState.Field is not { IsDestroyed: false, IsFighting: true } || summonState.Age >= summonState.Time
            && summonState.PendingEffects == 0)
        {
            isActive = false;
            StopAllEffect();
            StartRoutine(LifeTimeOut());
        }
        else if (summonState.Age < summonState.Time)
        {
            if (summonState.Loops || !summonState.HasCast)
                UpdateTargetWatch();
            summonState.Age += Time.FixedStep;
        }
    }

    private void UpdateTargetWatch()
    {
        var target = summonState.Target.Unit;
        if (summonState.Follows && target?.UnitIsDead() == false)
            Owner.Position = target.Position;
        if (summonState.Loops && (summonState.TimeToNextCast -= Time.FixedStep) <= 0f)
        {
            summonState.TimeToNextCast = summonState.Pause;
            Summon_UseSkill_Unit(0f, showsEffect: false);
        }
        else if (target?.UnitIsDead() == true && IsAwaitedDeath(target.m_Foe_Unit))
            Summon_UseSkill_Unit(0f, showsEffect: true);
    }

    /// <summary>Whether the target has died in the way that the object waits for.</summary>
    private bool IsAwaitedDeath(Foe_Unit killer) => summonState.Condition switch
    {
        SummonUseSkillCondition.ETargetDead => true,
        SummonUseSkillCondition.ETargetDeadBySid => killer._sid == summonState.Effect?._sid,
        SummonUseSkillCondition.ETargetDeadBySidBySender =>
            killer._sid == summonState.Effect?._sid && killer._uid == summonState.Parent?.uID,
        _ => false,
    };

    private IEnumerator LifeTimeOut()
    {
        yield return Wait.StepsFor(EndingTime);
        StopAllEffect();
        StopAllRoutines();
        if (summonState.SummonId != 0)
            summonState.Parent?.SetSummomInfo(summonState.SummonId, this, false);
        summonState.Parent?.m_activeSummons -= 1;
        summonState.Skills.ReturnEnergyBallPrefabToPool(summonState.Record);
    }

    private sealed class SummonState
    {
        public required BattlefieldLogic Field;
        public required BattleSkillsLogic Skills;
        public required EnergyBall Record;

        /// <summary>Alive or dead: nobody else gets his figure before this life is over.</summary>
        public CUnit? Parent { get => field.Exists() ? field : null; init; }

        public CHero? Hero;
        public int Camp;
        public bool IsSkipped;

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
        public float TimeToNextCast;
        public bool HasCast;

        /// <summary>Effects whose time is not over; it outlives them. Counted also when nothing is shown.</summary>
        public int PendingEffects;

        public bool Loops => Condition is SummonUseSkillCondition.ELoopOnLiftTime or SummonUseSkillCondition.ELoopOnLiftTimeUseOnAwake;
    }
}
