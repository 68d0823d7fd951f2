using System.Numerics;
using Engine;

namespace GameHost;

// Queries add units to the caller's map without clearing it, and remove earlier entries that fail the same test. They never find hidden,
// inactive or invincible units, but do find dead ones. Camp 0 means both camps.
public sealed partial class BattleGridMgr
{
    private readonly List<BattleGridCell> touchedCells = [];

    /// <summary>Collects all units in the cells that a rectangle touches.</summary>
    public bool CollectCells(float minX, float minZ, float maxX, float maxZ, Dictionary<uint, CUnit>? found) =>
        Collect(new GroundRect(new(minX, minZ), new(maxX, maxZ)), default(AllUnitsFilter), found);

    /// <summary>Collects units whose body touches a circle. Returns true even if it finds none, unless the map is null.</summary>
    public bool CollectRound(float x, float z, float radius, Dictionary<uint, CUnit>? found, int camp)
    {
        var filter = new UnitsInCircleFilter(new(x, z), radius, camp);
        return Collect(filter.Bounds, filter, found, camp);
    }

    /// <summary>
    /// Collects units whose centre is within a sector's angle (in degrees), or whose body touches one of its straight edges.
    /// </summary>
    public bool CollectSector(
        Vector3 centre, float radius, float angle, Vector3 leftEnd, Vector3 rightEnd, Vector3 forward,
        Dictionary<uint, CUnit> found, int camp)
    {
        var circle = new UnitsInCircleFilter(centre.ToGround(), radius, camp);
        var sector = new GroundCircleSector(centre, forward, angle, leftEnd, rightEnd);
        return Collect(circle.Bounds, new UnitsInSectorFilter(circle, sector), found, camp);
    }

    /// <summary>
    /// Collects units whose centre is inside a quadrilateral, whose corners are given in order. Returns whether the map has entries.
    /// </summary>
    public bool CollectRect(Vector3 q0, Vector3 q1, Vector3 q2, Vector3 q3, Dictionary<uint, CUnit>? found)
    {
        var shape = new GroundQuadrilateral(q0, q1, q2, q3);
        return Collect(shape.Bounds, new UnitsInQuadFilter(shape), found) && found!.Count > 0;
    }

    /// <summary>Collects units whose centre is in an axis-aligned rectangle.</summary>
    public bool CollectRect(float minX, float minZ, float maxX, float maxZ, Dictionary<uint, CUnit>? found)
    {
        var rect = new GroundRect(new(minX, minZ), new(maxX, maxZ));
        return Collect(rect, new UnitsInBoxFilter(rect), found);
    }

    /// <summary>
    /// Lets a target selector consider the living units of a camp that can
    /// be targeted: all within the range around a point, and some beyond it.
    /// </summary>
    internal void OfferLivingUnits(ref NearestTargetSelector selector, Vector2 centre, float range, int camp)
    {
        foreach (var cell in CellsOf(new GroundRect(centre - new Vector2(range), centre + new Vector2(range)), camp))
            foreach (var unit in cell.m_dictUnit.Values)
                if (unit.m_camp == camp && unit.IsValidTarget())
                    selector.Consider(unit);
    }

    private static bool IsOfCamp(CUnit unit, int camp) => camp == CampIds.Both || unit.m_camp == camp;

    private bool Collect<T>(GroundRect rect, T test, Dictionary<uint, CUnit>? found, int camp = CampIds.Both)
        where T : struct, IUnitFilter
    {
        if (found is null)
            return false;
        var hadEntries = found.Count > 0;
        foreach (var cell in CellsOf(new GroundRect(rect.Min - new Vector2(maxRadius), rect.Max + new Vector2(maxRadius)), camp))
            AddMatching(cell, ref test, found);
        if (hadEntries)
            RemoveFailing(ref test, found);
        return true;
    }

    /// <summary>
    /// Returns the grid cells that a rectangle touches and that may contain units of the camp. The list is valid until the next call.
    /// </summary>
    private List<BattleGridCell> CellsOf(GroundRect rect, int camp)
    {
        touchedCells.Clear();
        var ((firstX, firstY), (lastX, lastY)) = (IndexOf(rect.Min), IndexOf(rect.Max));
        var camps = camp == CampIds.Both ? -1 : 1 << camp;
        for (var x = firstX; x <= lastX && x < xIndex; x++)
            for (var y = firstY; y <= lastY && y < yIndex; y++)
                if ((campMasks[x, y] & camps) != 0)
                    touchedCells.Add(grids[x, y]);
        return touchedCells;
    }

    private static void AddMatching<T>(BattleGridCell cell, ref T test, Dictionary<uint, CUnit> found) where T : struct, IUnitFilter
    {
        foreach (var (uid, unit) in cell.m_dictUnit)
            if (unit.Exists() && test.Accepts(unit) && !unit.Unit_Void())
                found[uid] = unit;
    }

    private static void RemoveFailing<T>(ref T test, Dictionary<uint, CUnit> found) where T : struct, IUnitFilter
    {
        foreach (var (uid, unit) in found)
            if (unit.Exists() && !test.Accepts(unit))
                found.Remove(uid);
    }

    /// <summary>Implemented by structs, so that the JIT compiles each query with its filter inlined.</summary>
    private interface IUnitFilter
    {
        bool Accepts(CUnit unit);
    }

    private readonly struct AllUnitsFilter : IUnitFilter
    {
        public bool Accepts(CUnit unit) => true;
    }

    private readonly struct UnitsInCircleFilter(Vector2 centre, float radius, int camp) : IUnitFilter
    {
        public GroundRect Bounds => new(centre - new Vector2(radius), centre + new Vector2(radius));

        public bool Accepts(CUnit unit) =>
            IsOfCamp(unit, camp)
            && Vector2.Distance(unit.Owner.Position.ToGround(), centre) <= unit.m_radius + radius;
    }

    private readonly struct UnitsInSectorFilter(UnitsInCircleFilter filter, GroundCircleSector sector) : IUnitFilter
    {
        public bool Accepts(CUnit unit) => filter.Accepts(unit) && sector.Touches(unit.Owner.Position, unit.m_radius);
    }

    private readonly struct UnitsInQuadFilter(GroundQuadrilateral shape) : IUnitFilter
    {
        public bool Accepts(CUnit unit) => shape.Contains(unit.Owner.Position.ToGround());
    }

    private readonly struct UnitsInBoxFilter(GroundRect rect) : IUnitFilter
    {
        public bool Accepts(CUnit unit) => rect.Contains(unit.Owner.Position.ToGround());
    }
}
