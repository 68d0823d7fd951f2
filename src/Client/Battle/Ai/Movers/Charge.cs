using Engine;

namespace GameHost;

/// <summary>Runs straight ahead and tells the soldier of every enemy he runs into.</summary>
public abstract class Charge : PreparedTask
{
    /// <summary>For so many seconds he runs against what does not give way.</summary>
    private const float Patience = 0.3f;

    private readonly Dictionary<uint, CUnit> unitDic = [];
    private Headway headway;

    protected HashSet<CUnit> Touched { get; } = [];

    /// <summary>A charge that was broken off by a charm leaves nothing to the next one.</summary>
    protected override void Begin() => Touched.Clear();

    protected Dictionary<uint, CUnit>.ValueCollection EnemiesAround(float radius)
    {
        unitDic.Clear();
        Unit.BFLogic!.CollectRound(Owner.Position.X, Owner.Position.Z, radius, unitDic, Camps.Other(Unit.m_camp));
        return unitDic.Values;
    }

    protected bool IsNew(CUnit enemy) => !enemy.UnitIsDead() && !Unit.Unit_Void() && !Touched.Contains(enemy);

    /// <summary>He is running, but friends, a rock or the edge of the field hold him where he is. To be asked in every step.</summary>
    protected bool IsHeldUp(MoveType move)
    {
        if (Steering.GetIsCurMoveType(move))
            return headway.IsStuck(Unit, Patience);
        SetOut();
        return false;
    }

    /// <summary>His headway counts from here.</summary>
    protected void SetOut() => headway.Begin(Unit);

    protected TreeStatus End()
    {
        Steering.Stop();
        Unit.SuddenStrikeCallbackEnd(Unit.CurSkillId, Unit, Owner.Position, -1, true);
        return TreeStatus.Success;
    }
}
