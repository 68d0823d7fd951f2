using System.Numerics;
using Engine;

namespace GameHost;

// Finds units whose body touches a rectangle with any rotation, given by its four corners in order and its centre. "byCollision" selects
// the collision radius as the size of a body.
public sealed partial class BattleGridMgr
{
    private const float BuildingRadius = 5f;

    /// <summary>Collects units that block a walker: they are in combat and resist a push of <paramref name="collision"/>.</summary>
    public bool RectCollectFightUnit(
        Vector3 q0, Vector3 q1, Vector3 q2, Vector3 q3, Vector3 centre, Dictionary<uint, CUnit>? found,
        bool byCollision, int camp, int collision)
    {
        var shape = new GroundQuadrilateral(q0, q1, q2, q3);
        var filter = new UnitsBlockingAreaFilter(new UnitsTouchingAreaFilter(shape, centre, byCollision, camp), collision);
        return Collect(shape.Bounds, filter, found) && found!.Count > 0;
    }

    /// <summary>
    /// Collects units of one troop, or of any troop if <paramref name="troop"/> is 0. Returns whether the map has entries.
    /// </summary>
    public bool checkRoundAndRectIsCollision(
        Vector3 q0, Vector3 q1, Vector3 q2, Vector3 q3, Vector3 centre, Dictionary<uint, CUnit>? found,
        bool byCollision, int camp, uint troop)
    {
        var shape = new GroundQuadrilateral(q0, q1, q2, q3);
        var filter = new TroopUnitsTouchingAreaFilter(new UnitsTouchingAreaFilter(shape, centre, byCollision, camp), troop);
        return Collect(shape.Bounds, filter, found) && found!.Count > 0;
    }

    public static bool UnitIsCollisionRect(
        Vector3 q0, Vector3 q1, Vector3 q2, Vector3 q3, Vector3 centre, CUnit unit, bool byCollision, int camp, int collision) =>
        unit.m_stopCollision >= collision
        && new UnitsTouchingAreaFilter(new GroundQuadrilateral(q0, q1, q2, q3), centre, byCollision, camp).Accepts(unit);

    public static bool BuildingIsCollisionRect(Vector3 q0, Vector3 q1, Vector3 q2, Vector3 q3, Vector3 centre, CBuilding building) =>
        new GroundQuadrilateral(q0, q1, q2, q3).Touches(centre.ToGround(), building.Owner.Position.ToGround(), BuildingRadius);

    private readonly struct UnitsTouchingAreaFilter(GroundQuadrilateral shape, Vector3 centre, bool byCollision, int camp) : IUnitFilter
    {
        public bool Accepts(CUnit unit)
        {
            if (!IsOfCamp(unit, camp))
                return false;
            var radius = byCollision ? unit.m_collisionRadius : unit.m_radius;
            return shape.Touches(centre.ToGround(), unit.Owner.Position.ToGround(), radius);
        }
    }

    private readonly struct UnitsBlockingAreaFilter(UnitsTouchingAreaFilter touchingFilter, int collision) : IUnitFilter
    {
        public bool Accepts(CUnit unit) =>
            unit.m_StatusManager.GetIsCanAttack() && unit.m_stopCollision >= collision && touchingFilter.Accepts(unit);
    }

    private readonly struct TroopUnitsTouchingAreaFilter(UnitsTouchingAreaFilter touchingFilter, uint troop) : IUnitFilter
    {
        public bool Accepts(CUnit unit) => (troop == 0 || unit.tID == troop) && touchingFilter.Accepts(unit);
    }
}
