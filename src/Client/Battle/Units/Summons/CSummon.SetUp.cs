/*
 * Prepares a reusable skill object for a new life and starts its first casts. Each CreateSummon
 * overload calls Begin first, which replaces summonState, forgets the soldiers hit and places the
 * object. The overload for a SummonedObject then stores the effect and its condition, and branches
 * by owner, since soldiers and commanders differ in timing and in whom they search for. The other
 * two launch their effect units directly and leave summonState.Effect unset.
 */
using System.Numerics;

namespace GameHost;

/// <summary>Starts the lives of the skill object. It returns its record at the end of each.</summary>
public sealed partial class CSummon
{
    /// <summary>Value of <c>_moveType</c> for a soldier's skill object that follows its target.</summary>
    private const int FollowsTarget = 1;

    /// <summary>Value of <c>_moveType</c> for a soldier's skill object that stands where its summoner stood.</summary>
    private const int StandsAtSummoner = 2;

    /// <summary>The object casts the effect unit of <paramref name="summoned"/>, under the condition given there.</summary>
    public void CreateSummon(in SkillObjectPlacement placement, BattlefieldLogic field, EnergyBall record, SummonedObject summoned)
    {
        // The extra lifetime is computed before Begin runs, while summonState still belongs to the
        // previous life. That is why CalLifeTimeEx gets the target and field as arguments.
        Begin(placement, field, record, summoned._lifeTime + CalLifeTimeEx(placement.Target, field, summoned));
        // Stays null if the summoned object has no effect unit; Summon_UseSkill_Unit and
        // CastAtLeader then cast nothing.
        summonState.Effect = summoned._battleSkillInfo?.CopyAsChild(summoned._battleSkillInfo._sid);
        (summonState.Condition, summonState.SummonId) = ((SummonUseSkillCondition)summoned._useSkillCondition, summoned._summonID);
        (summonState.OffsetAngle, summonState.RadiusGrowth) = (summoned._localAngle, summoned._loopAddRadius);
        // The same delay serves as the loop interval, as the first countdown and as the wait
        // between the jumps of a chain.
        summonState.Pause = summonState.TimeToNextCast = summoned._skillLoopDelay;
        if (placement.Parent is { } parent)
            BeginForSoldier(parent, summoned, placement.Position);
        else
            BeginForCommander(summoned, placement.Position);
    }

    /// <summary>The object casts all effect units of a skill once, each at its time.</summary>
    public void CreateSummon(
        in SkillObjectPlacement placement, BattlefieldLogic field, EnergyBall record, BattleSequenceSkillInfo skill, float lifeTime)
    {
        Begin(placement, field, record, lifeTime);
        var own = new BattleSequenceSkillInfo();
        BattleSkillsManager.Instance.GetSequenceSkillInfo(own, copyInfo: skill, skill._sid);
        // If the list is null, the comparison with a null count is false and nothing is cast. The
        // parts are launched together, and each waits for its own delay, so a long one does not
        // hold up the next.
        for (var i = 0; i < own._battleSkillInfoVec?.Count; i++)
        {
            var part = new Part(own._battleSkillInfoVec[i], summonState.Target, placement.Position, i);
            Launch(part, own.ListedDelayFor(i), own.ShowsEffectOf(i));
        }
    }

    /// <summary>The object casts one effect unit, immediately.</summary>
    public void CreateSummon(
        in SkillObjectPlacement placement, BattlefieldLogic field, EnergyBall record, BattleSkillInfo effect, float lifeTime)
    {
        Begin(placement, field, record, lifeTime);
        // Only the launch delay is 0; the effect's own delays still apply in the routine.
        Launch(new Part(effect, summonState.Target, placement.Position), 0f, showsEffect: true);
    }

    /// <summary>
    /// The placement must have a parent or a hero. The parent takes precedence for camp and scene
    /// parent, and without one the hero is dereferenced unchecked.
    /// </summary>
    private void Begin(in SkillObjectPlacement placement, BattlefieldLogic field, EnergyBall record, float lifeTime)
    {
        // A new state object drops whatever the last life left behind, so values for this life may
        // be set only after this point.
        summonState = new SummonedObjectRuntimeState
        {
            Field = field,
            Skills = field.m_skillLogic,
            Record = record,
            Parent = placement.Parent,
            Hero = placement.Hero,
            Camp = placement.Parent?.m_camp ?? placement.Hero!.GetCamp(),
            Cause = FollowUpChain.Current,
            IsSkipped = placement.Skip,
            Target = placement.Target,
            Centre = placement.Position with { Y = 0f },
        };
        summonState.Parent?.m_activeSummons += 1;
        ReSetSummonLifeTime(lifeTime);
        // This set belongs to the object and not to summonState, so it needs its own reset;
        // otherwise a new chain would refuse soldiers hit in an earlier life.
        hitUnits.Clear();
        // The object becomes a sibling of its summoner, not a child, so it does not move along
        // with the summoner.
        Owner.Parent = (placement.Parent?.Owner ?? placement.Hero!.Owner).Parent;
        Owner.Position = placement.Position;
        Owner.Rotation = Quaternion.Identity;
        Owner.LocalScale = Vector3.One;
        isActive = true;
    }

    private void BeginForSoldier(CUnit parent, SummonedObject summoned, Vector3 position)
    {
        // An id of 0 means that the object is not registered with its summoner.
        if (summonState.SummonId != 0)
            parent.SetSummomInfo(summonState.SummonId, this, true);
        (Owner.Rotation, Owner.LocalScale) = (parent.Owner.Rotation, new Vector3(summoned.Size));
        summonState.Follows = summoned._moveType == FollowsTarget;
        if (summoned._moveType == StandsAtSummoner)
            Owner.Position = parent.Position;

        // A looping object casts at once, one without a condition casts once after the pause, and
        // one that needs a leader searches the summoner's own camp. Under other conditions nothing
        // is cast here.
        if (summonState.Loops)
            Summon_UseSkill_Unit(0f, showsEffect: true);
        else if (summonState.Condition == SummonUseSkillCondition.ENothing)
            Summon_UseSkill_Unit(summonState.Pause, showsEffect: true);
        else if (summonState is { Condition: SummonUseSkillCondition.EScopeHaveLeader, Effect: { } effect })
            CastAtLeader(CollectSpaceUnit(effect.GetRadius(), effect._rect, summonState.Camp), summonState.Camp, position);
    }

    private void BeginForCommander(SummonedObject summoned, Vector3 position)
    {
        summonState.Follows = summoned._moveType != 0;
        // Unlike a soldier's object, one without a condition does not wait for the pause.
        if (summonState.Condition is SummonUseSkillCondition.ENothing or SummonUseSkillCondition.ELoopOnLiftTimeUseOnAwake)
            Summon_UseSkill_Unit(0f, showsEffect: true);
        if (summonState.Condition != SummonUseSkillCondition.EScopeHaveLeader)
            return;
        // A commander's object looks for a leader among the enemy, within the radius of the
        // summoned object and not that of its effect.
        var enemy = CampIds.Other(summonState.Camp);
        if (CastAtLeader(CollectSpaceUnit(summoned._sRadius, summoned._sRect, enemy), enemy, position) is { } leader
            && KeepAliveForEffect(summoned._summonedObjectMode, summoned._lifeTime))
            player.Play(summoned._summonedObjectMode, summoned._lifeTime, Owner.Parent, summoned.Size)?.Position = leader.Position;
    }

    /// <summary>
    /// Considers only soldiers of rank 1 or higher. On success, Centre moves to the leader, so
    /// later searches are made around him, while the part keeps the position passed in. Returns
    /// null, with nothing cast, if there is no leader or no effect.
    /// </summary>
    private CUnit? CastAtLeader(Dictionary<uint, CUnit> units, int camp, Vector3 position)
    {
        if (GetSkillTargetUnit(units, camp, leastRank: 1) is not { } leader || summonState.Effect is null)
            return null;
        summonState.Centre = leader.Position with { Y = 0f };
        Launch(new Part(summonState.Effect, leader, position), 0f, showsEffect: true);
        return leader;
    }

    /// <summary>Additional lifetime, for an object that is among enough soldiers of a race.</summary>
    private float CalLifeTimeEx(CUnit? target, BattlefieldLogic field, SummonedObject summoned)
    {
        if (summoned._lifeTimeExCondType != (int)SummonLifeTimeCondition.EAroundArmyRace || target is null)
            return 0f;
        var race = summoned._lifeTimeExCondValue1;
        var min = summoned._lifeTimeExCondValue2;
        var radius = summoned._lifeTimeExCondValue3;
        found.Clear();
        var around = field.CollectRoundRaceCount(target, radius, found, target.m_camp, race);
        // The minimum is inclusive: with a lifetime of 10, an extra 5 and a minimum of 3, three
        // soldiers give 15 and two give 10.
        return around >= min ? summoned._lifeTimeEx : 0f;
    }
}
