using System.Numerics;
using Engine;

namespace GameHost;

// Every query adds to the caller's map and never empties it; what the map held before has to pass the same test. The hidden,
// inactive and invincible are never found, the dead are. A camp of 0 means both.
public sealed partial class BattleGridMgr
{
    private readonly List<BattleGridCell> touched = [];

    /// <summary>Everybody in the cells that a box touches.</summary>
    public bool CollectCells(float minX, float minZ, float maxX, float maxZ, Dictionary<uint, CUnit>? found) =>
        Collect(new GroundBox(new(minX, minZ), new(maxX, maxZ)), default(Everybody), found);

    /// <summary>Whose body touches a circle. True whenever there is a map: look into it to see whether anybody was found.</summary>
    public bool CollectRound(float x, float z, float radius, Dictionary<uint, CUnit>? found, int camp)
    {
        var round = new InRound(new(x, z), radius, camp);
        return Collect(round.Box, round, found, camp);
    }

    /// <summary>Whose centre lies within the opening (in degrees) of a sector, or whose body touches one of its straight edges.</summary>
    public bool CollectSector(
        Vector3 centre, float radius, float angle, Vector3 leftEnd, Vector3 rightEnd, Vector3 forward,
        Dictionary<uint, CUnit> found, int camp)
    {
        var round = new InRound(centre.OnGround(), radius, camp);
        return Collect(round.Box, new InSector(round, new GroundSector(centre, forward, angle, leftEnd, rightEnd)), found, camp);
    }

    /// <summary>Whose centre lies between four corners, given in order around the shape. True when the map holds anybody.</summary>
    public bool CollectRect(Vector3 q0, Vector3 q1, Vector3 q2, Vector3 q3, Dictionary<uint, CUnit>? found)
    {
        var shape = new GroundQuad(q0, q1, q2, q3);
        return Collect(shape.Box, new InQuad(shape), found) && found!.Count > 0;
    }

    /// <summary>Whose centre lies in a box.</summary>
    public bool CollectRect(float minX, float minZ, float maxX, float maxZ, Dictionary<uint, CUnit>? found)
    {
        var box = new GroundBox(new(minX, minZ), new(maxX, maxZ));
        return Collect(box, new InBox(box), found);
    }

    /// <summary>Lets a choice consider the living of a camp: all within the range, and some beyond.</summary>
    internal void ShowLiving(ref TargetChoice choice, Vector2 centre, float range, int camp)
    {
        foreach (var cell in CellsOf(new GroundBox(centre - new Vector2(range), centre + new Vector2(range)), camp))
            foreach (var unit in cell.m_dictUnit.Values)
                if (unit.m_camp == camp && unit.IsInPlay())
                    choice.Consider(unit);
    }

    private static bool IsOfCamp(CUnit unit, int camp) => camp == Camps.Both || unit.m_camp == camp;

    private bool Collect<T>(GroundBox box, T test, Dictionary<uint, CUnit>? found, int camp = Camps.Both) where T : struct, IUnitTest
    {
        if (found is null)
            return false;
        var hadEntries = found.Count > 0;
        foreach (var cell in CellsOf(new GroundBox(box.Min - new Vector2(maxRadius), box.Max + new Vector2(maxRadius)), camp))
            AddFrom(cell, ref test, found);
        if (hadEntries)
            DropFailing(ref test, found);
        return true;
    }

    /// <summary>The cells that a box touches and in which somebody of the camp may be. Good until the next call.</summary>
    private List<BattleGridCell> CellsOf(GroundBox box, int camp)
    {
        touched.Clear();
        var ((firstX, firstY), (lastX, lastY)) = (IndexOf(box.Min), IndexOf(box.Max));
        var camps = camp == Camps.Both ? -1 : 1 << camp;
        for (var x = firstX; x <= lastX && x < xIndex; x++)
            for (var y = firstY; y <= lastY && y < yIndex; y++)
                if ((campsIn[x, y] & camps) != 0)
                    touched.Add(grids[x, y]);
        return touched;
    }

    private static void AddFrom<T>(BattleGridCell cell, ref T test, Dictionary<uint, CUnit> found) where T : struct, IUnitTest
    {
        foreach (var (uid, unit) in cell.m_dictUnit)
            if (unit.Exists() && test.Keeps(unit) && !unit.Unit_Void())
                found[uid] = unit;
    }

    private static void DropFailing<T>(ref T test, Dictionary<uint, CUnit> found) where T : struct, IUnitTest
    {
        foreach (var (uid, unit) in found)
            if (unit.Exists() && !test.Keeps(unit))
                found.Remove(uid);
    }

    /// <summary>Structs, so that each query is compiled with its test inside.</summary>
    private interface IUnitTest
    {
        bool Keeps(CUnit unit);
    }

    private readonly struct Everybody : IUnitTest
    {
        public bool Keeps(CUnit unit) => true;
    }

    private readonly struct InRound(Vector2 centre, float radius, int camp) : IUnitTest
    {
        public GroundBox Box => new(centre - new Vector2(radius), centre + new Vector2(radius));

        public bool Keeps(CUnit unit) =>
            IsOfCamp(unit, camp)
            && Vector2.Distance(unit.Owner.Position.OnGround(), centre) <= unit.m_radius + radius;
    }

    private readonly struct InSector(InRound round, GroundSector sector) : IUnitTest
    {
        public bool Keeps(CUnit unit) => round.Keeps(unit) && sector.Touches(unit.Owner.Position, unit.m_radius);
    }

    private readonly struct InQuad(GroundQuad shape) : IUnitTest
    {
        public bool Keeps(CUnit unit) => shape.Contains(unit.Owner.Position.OnGround());
    }

    private readonly struct InBox(GroundBox box) : IUnitTest
    {
        public bool Keeps(CUnit unit) => box.Contains(unit.Owner.Position.OnGround());
    }
}
