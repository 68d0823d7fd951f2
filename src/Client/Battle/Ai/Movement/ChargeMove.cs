using Engine;

namespace GameHost;

/// <summary>Runs straight ahead and tells the soldier of every enemy he runs into.</summary>
public abstract class ChargeMove : TaskWithSetup
{
    /// <summary>For so many seconds he runs against what does not give way.</summary>
    private const float StuckTimeout = 0.3f;

    private readonly Dictionary<uint, CUnit> unitDic = [];
    private StuckDetector stuckDetector;

    protected HashSet<CUnit> Touched { get; } = [];

    /// <summary>A charge that was broken off by a charm leaves nothing to the next one.</summary>
    protected override void Setup() => Touched.Clear();

    protected Dictionary<uint, CUnit>.ValueCollection EnemiesAround(float radius)
    {
        unitDic.Clear();
        Unit.BFLogic!.CollectRound(Owner.Position.X, Owner.Position.Z, radius, unitDic, CampIds.Other(Unit.m_camp));
        return unitDic.Values;
    }

    protected bool IsFirstContact(CUnit enemy) => !enemy.UnitIsDead() && !Unit.Unit_Void() && !Touched.Contains(enemy);

    /// <summary>He is running, but friends, a rock or the edge of the field hold him where he is. To be asked in every step.</summary>
    protected bool IsStuck(MoveType move)
    {
        if (Steering.GetIsCurMoveType(move))
            return stuckDetector.IsStuck(Unit, StuckTimeout);
        ResetProgress();
        return false;
    }

    /// <summary>His headway counts from here.</summary>
    protected void ResetProgress() => stuckDetector.Begin(Unit);

    protected BehaviourStatus End()
    {
        Steering.Stop();
        Unit.SuddenStrikeCallbackEnd(Unit.CurSkillId, Unit, Owner.Position, -1, true);
        return BehaviourStatus.Success;
    }
}
