using System.Numerics;

namespace GameHost;

/// <summary>The ways in which the object begins a life. It gives the record back when that is over.</summary>
public sealed partial class CSummon
{
    // What the move type of a soldier's summoned object means here.
    private const int FollowsTarget = 1;
    private const int StandsAtSummoner = 2;

    /// <summary>It casts the effect unit of <paramref name="summoned"/>, whenever that says.</summary>
    public void CreateSummon(in SummonOrder order, BattlefieldLogic field, EnergyBall record, SummonedObject summoned)
    {
        Begin(order, field, record, summoned._lifeTime + CalLifeTimeEx(order.Target, field, summoned));
        life.Effect = summoned._battleSkillInfo?.CopyBelow(summoned._battleSkillInfo._sid);
        (life.Condition, life.SummonId) = ((SummonUseSkillCondition)summoned._useSkillCondition, summoned._summonID);
        (life.OffsetAngle, life.RadiusGrowth) = (summoned._localAngle, summoned._loopAddRadius);
        life.Pause = life.UntilNextCast = summoned._skillLoopDelay;
        if (order.Parent is { } parent)
            BeginForSoldier(parent, summoned, order.Position);
        else
            BeginForCommander(summoned, order.Position);
    }

    /// <summary>It casts all effect units of a skill once, each at its time.</summary>
    public void CreateSummon(in SummonOrder order, BattlefieldLogic field, EnergyBall record, BattleSequenceSkillInfo skill, float lifeTime)
    {
        Begin(order, field, record, lifeTime);
        var own = new BattleSequenceSkillInfo();
        BattleSkillsManager.Instance.GetSequenceSkillInfo(own, copyInfo: skill, skill._sid);
        for (var i = 0; i < own._battleSkillInfoVec?.Count; i++)
            Launch(new Part(own._battleSkillInfoVec[i], life.Target, order.Position, i), own.ListedDelayOf(i), own.ShowsEffectOf(i));
    }

    /// <summary>It casts one effect unit, at once.</summary>
    public void CreateSummon(in SummonOrder order, BattlefieldLogic field, EnergyBall record, BattleSkillInfo effect, float lifeTime)
    {
        Begin(order, field, record, lifeTime);
        Launch(new Part(effect, life.Target, order.Position), 0f, showsEffect: true);
    }

    private void Begin(in SummonOrder order, BattlefieldLogic field, EnergyBall record, float lifeTime)
    {
        life = new Life
        {
            Field = field,
            Skills = field.m_skillLogic,
            Record = record,
            Parent = order.Parent,
            Hero = order.Hero,
            Camp = order.Parent?.m_camp ?? order.Hero!.GetCamp(),
            Skips = order.Skip,
            Target = order.Target,
            Centre = order.Position with { Y = 0f },
        };
        life.Parent?.m_deputies += 1;
        ReSetSummonLifeTime(lifeTime);
        struck.Clear();
        Owner.Parent = (order.Parent?.Owner ?? order.Hero!.Owner).Parent;
        (Owner.Position, Owner.Rotation, Owner.LocalScale) = (order.Position, Quaternion.Identity, Vector3.One);
        isActive = true;
    }

    private void BeginForSoldier(CUnit parent, SummonedObject summoned, Vector3 position)
    {
        if (life.SummonId != 0)
            parent.SetSummomInfo(life.SummonId, this, true);
        (Owner.Rotation, Owner.LocalScale) = (parent.Owner.Rotation, new Vector3(summoned.Size));
        life.Follows = summoned._moveType == FollowsTarget;
        if (summoned._moveType == StandsAtSummoner)
            Owner.Position = parent.Position;

        if (life.Loops)
            Summon_UseSkill_Unit(0f, showsEffect: true);
        else if (life.Condition == SummonUseSkillCondition.ENothing)
            Summon_UseSkill_Unit(life.Pause, showsEffect: true);
        else if (life is { Condition: SummonUseSkillCondition.EScopeHaveLeader, Effect: { } effect })
            CastAtLeader(CollectSpaceUnit(effect.GetRadius(), effect._rect, life.Camp), life.Camp, position);
    }

    private void BeginForCommander(SummonedObject summoned, Vector3 position)
    {
        life.Follows = summoned._moveType != 0;
        if (life.Condition is SummonUseSkillCondition.ENothing or SummonUseSkillCondition.ELoopOnLiftTimeUseOnAwake)
            Summon_UseSkill_Unit(0f, showsEffect: true);
        if (life.Condition != SummonUseSkillCondition.EScopeHaveLeader)
            return;
        var enemy = Camps.Other(life.Camp);
        if (CastAtLeader(CollectSpaceUnit(summoned._sRadius, summoned._sRect, enemy), enemy, position) is { } leader
            && Shows(summoned._summonedObjectMode, summoned._lifeTime))
            effects.Play(summoned._summonedObjectMode, summoned._lifeTime, Owner.Parent, summoned.Size)?.Position = leader.Position;
    }

    private CUnit? CastAtLeader(Dictionary<uint, CUnit> units, int camp, Vector3 position)
    {
        if (GetSkillTargetUnit(units, camp, leastRank: 1) is not { } leader || life.Effect is null)
            return null;
        life.Centre = leader.Position with { Y = 0f };
        Launch(new Part(life.Effect, leader, position), 0f, showsEffect: true);
        return leader;
    }

    /// <summary>It may live longer among enough soldiers of a race.</summary>
    private float CalLifeTimeEx(CUnit? target, BattlefieldLogic field, SummonedObject summoned)
    {
        if (summoned._lifeTimeExCondType != (int)SummonLifeTimeCondition.EAroundArmyRace || target is null)
            return 0f;
        var (race, least, radius) = (summoned._lifeTimeExCondValue1, summoned._lifeTimeExCondValue2, summoned._lifeTimeExCondValue3);
        found.Clear();
        var around = field.CollectRoundRaceCount(target, radius, found, target.m_camp, race);
        return around >= least ? summoned._lifeTimeEx : 0f;
    }
}
