using System.Numerics;
using Engine;

namespace GameHost;

// Whose body touches a rectangle that may be turned any way: four corners in order around it, and its centre.
// "byCollision" measures a body by its collision radius.
public sealed partial class BattleGridMgr
{
    private const float BuildingRadius = 5f;

    /// <summary>Those in the way of a walker: they fight, and stand at least as firmly as <paramref name="collision"/>.</summary>
    public bool RectCollectFightUnit(
        Vector3 q0, Vector3 q1, Vector3 q2, Vector3 q3, Vector3 centre, Dictionary<uint, CUnit>? found,
        bool byCollision, int camp, int collision)
    {
        var shape = new GroundQuad(q0, q1, q2, q3);
        return Collect(shape.Box, new InTheWay(new Touching(shape, centre, byCollision, camp), collision), found) && found!.Count > 0;
    }

    /// <summary>Those of one troop, or of any for troop 0. True when the map holds anybody.</summary>
    public bool checkRoundAndRectIsCollision(
        Vector3 q0, Vector3 q1, Vector3 q2, Vector3 q3, Vector3 centre, Dictionary<uint, CUnit>? found,
        bool byCollision, int camp, uint troop)
    {
        var shape = new GroundQuad(q0, q1, q2, q3);
        return Collect(shape.Box, new OfTroop(new Touching(shape, centre, byCollision, camp), troop), found) && found!.Count > 0;
    }

    public static bool UnitIsCollisionRect(
        Vector3 q0, Vector3 q1, Vector3 q2, Vector3 q3, Vector3 centre, CUnit unit, bool byCollision, int camp, int collision) =>
        unit.m_stopCollision >= collision
        && new Touching(new GroundQuad(q0, q1, q2, q3), centre, byCollision, camp).Keeps(unit);

    public static bool BuildingIsCollisionRect(Vector3 q0, Vector3 q1, Vector3 q2, Vector3 q3, Vector3 centre, CBuilding building) =>
        new GroundQuad(q0, q1, q2, q3).Touches(centre.OnGround(), building.Owner.Position.OnGround(), BuildingRadius);

    private readonly struct Touching(GroundQuad shape, Vector3 centre, bool byCollision, int camp) : IUnitTest
    {
        public bool Keeps(CUnit unit)
        {
            if (!IsOfCamp(unit, camp))
                return false;
            var radius = byCollision ? unit.m_collisionRadius : unit.m_radius;
            return shape.Touches(centre.OnGround(), unit.Owner.Position.OnGround(), radius);
        }
    }

    private readonly struct InTheWay(Touching touching, int collision) : IUnitTest
    {
        public bool Keeps(CUnit unit) =>
            unit.m_StatusManager.GetIsCanAttack() && unit.m_stopCollision >= collision && touching.Keeps(unit);
    }

    private readonly struct OfTroop(Touching touching, uint troop) : IUnitTest
    {
        public bool Keeps(CUnit unit) => (troop == 0 || unit.tID == troop) && touching.Keeps(unit);
    }
}
