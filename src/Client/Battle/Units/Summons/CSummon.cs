using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// A skill object, such as a totem or orb. A skill places it, and it then casts on its summoner's behalf until its lifetime is over. It is
/// pooled; the state of a single life is in <see cref="SummonedObjectRuntimeState"/>.
/// </summary>
public sealed partial class CSummon : Component
{
    private const float MinLifeTime = 0.5f;
    private const float EndingTime = 0.1f;

    private readonly TemporaryVisualEffectPlayer player;
    private SummonedObjectRuntimeState summonState = null!;
    private bool isActive;

    public CSummon() => player = new TemporaryVisualEffectPlayer(this);

    /// <summary>Restarts the lifetime with this number of seconds.</summary>
    public void ReSetSummonLifeTime(float lifeTime) => (summonState.Time, summonState.Age) = (lifeTime > 0f ? lifeTime : MinLifeTime, 0f);

    public void StopAllEffect() => player.StopAll();

    protected override void OnFixedStep()
    {
        if (!isActive)
            return;
        if (summonState.Field is not { IsDestroyed: false, IsFighting: true }
            || summonState.Age >= summonState.Time && summonState.PendingVisualEffects == 0)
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
        using var cause = new RoutineContext(summonState.Cause);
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

    /// <summary>Whether the target's death makes the object cast. Some conditions also require a certain skill or killer.</summary>
    /// <param name="killer">The killer of the target, and the skill used.</param>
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

    private sealed class SummonedObjectRuntimeState
    {
        public required BattlefieldLogic Field;
        public required BattleSkillsLogic Skills;
        public required EnergyBall Record;

        /// <summary>
        /// The soldier that has summoned the object, dead or alive; null if a commander
        /// has. The soldier's figure is not reused before the object's life is over.
        /// </summary>
        public CUnit? Parent { get => field.Exists() ? field : null; init; }

        public CHero? Hero;
        public int Camp;

        /// <summary>The follow-ups that have led to the summoning.</summary>
        public FollowUpChain? Cause;

        public bool IsSkipped;

        public UnitRef Target;

        /// <summary>The point on the ground around which the object searches for soldiers.</summary>
        public Vector3 Centre;

        /// <summary>The object's own copy, whose radius can grow.</summary>
        public BattleSkillInfo? Effect;

        public SummonUseSkillCondition Condition;
        public int SummonId;
        public bool Follows;
        public float OffsetAngle;
        public float RadiusGrowth;

        /// <summary>Seconds between two casts, or between two jumps of a chain.</summary>
        public float Pause;

        public float Time;
        public float Age;
        public float TimeToNextCast;
        public bool HasCast;

        /// <summary>
        /// Number of the object's visual effects that have not ended, even if they are not shown. The object remains until all have ended.
        /// </summary>
        public int PendingVisualEffects;

        public bool Loops => Condition is SummonUseSkillCondition.ELoopOnLiftTime or SummonUseSkillCondition.ELoopOnLiftTimeUseOnAwake;
    }
}
