using Engine;

namespace GameHost;

/// <summary>Runs straight ahead and tells the soldier of every enemy he runs into.</summary>
public abstract class Charge : SoldierTask
{
    private readonly Dictionary<uint, CUnit> m_UnitDic = [];

    protected HashSet<CUnit> Touched { get; } = [];

    /// <summary>A charge that was broken off by a charm leaves nothing to the next one.</summary>
    protected override void Begin() => Touched.Clear();

    protected Dictionary<uint, CUnit>.ValueCollection EnemiesAround(float radius)
    {
        m_UnitDic.Clear();
        Unit.BFLogic!.CollectRound(Owner.Position.X, Owner.Position.Z, radius, m_UnitDic, Camps.Other(Attributes.GetCamp()));
        return m_UnitDic.Values;
    }

    protected bool IsNew(CUnit enemy) => !enemy.UnitIsDead() && !Unit.Unit_Void() && !Touched.Contains(enemy);

    protected TreeStatus End()
    {
        Steering.Stop();
        Unit.SuddenStrikeCallbackEnd(Unit.CurSkillId, Unit, Owner.Position, -1, true);
        return TreeStatus.Success;
    }
}
