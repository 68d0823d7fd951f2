using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Who stands where: the battlefield cut into cells around the world's origin. Its second axis, "y", is the world's z. Who
/// stands before its near edges is filed at them; who stands behind its far edges is not filed.
/// </summary>
public sealed partial class BattleGridMgr
{
    /// <summary>Where the world's origin is, from the grid's near corner.</summary>
    private readonly Vector2 centre;

    private readonly Vector2 gridSize;
    private readonly Vector2 cellSize;
    private readonly uint xIndex;
    private readonly uint yIndex;
    private readonly BattleGridCell[,] grids;

    /// <summary>A bit for each camp that may be in a cell. Most hold nobody or only the searcher's friends, and are passed over.</summary>
    private readonly int[,] campMasks;

    /// <summary>Soldiers are filed by their centres, so every search is wider by the widest of them.</summary>
    private float maxRadius;

    public BattleGridMgr(uint gridXLen, uint gridYLen, uint cellXLen, uint cellYLen)
    {
        (centre, gridSize, cellSize) = (new(gridXLen >> 1, gridYLen >> 1), new(gridXLen, gridYLen), new(cellXLen, cellYLen));
        xIndex = cellXLen == 0 ? 0 : gridXLen / cellXLen;
        yIndex = cellYLen == 0 ? 0 : gridYLen / cellYLen;
        grids = new BattleGridCell[xIndex, yIndex];
        campMasks = new int[xIndex, yIndex];
        for (var x = 0; x < xIndex; x++)
            for (var y = 0; y < yIndex; y++)
                grids[x, y] = new BattleGridCell();
    }

    /// <summary>The margin of the searches only grows.</summary>
    public void SetMaxRadius(float radius) => maxRadius = Math.Max(maxRadius, radius);

    public bool ValidIndex(uint x, uint y) => x < xIndex && y < yIndex;

    public void AddObjToCell(CUnit? unit)
    {
        if (unit is null)
            return;
        var (x, y) = CellIndexOf(unit);
        if (!ValidIndex(x, y))
            return;
        var uid = unit.uID;
        CurrentCellOf(unit)?.RemoveObj(uid);
        File(uid, unit, x, y);
    }

    /// <summary>Looks where he stands and where he was filed: he may have walked on since.</summary>
    public void RemoveObjFromCell(CUnit? unit)
    {
        if (unit is null)
            return;
        var (x, y) = CellIndexOf(unit);
        var uid = unit.uID;
        CellAt(x, y)?.RemoveObj(uid);
        CurrentCellOf(unit)?.RemoveObj(uid);
    }

    /// <summary>Files anew who has walked into another cell, and drops who exists no more. The dead stay.</summary>
    public void Update()
    {
        for (uint x = 0; x < xIndex; x++)
            for (uint y = 0; y < yIndex; y++)
                if (campMasks[x, y] != 0)
                    MoveToCell(grids[x, y], (x, y));
    }

    public void RemoveAll()
    {
        foreach (var cell in grids)
            cell.RemoveAll();
    }

    /// <summary>The column and the row of a point on the ground.</summary>
    private (uint X, uint Y) IndexOf(Vector2 point)
    {
        var index = Vector2.Clamp(point + centre, Vector2.Zero, gridSize) / cellSize;
        return ((uint)index.X, (uint)index.Y);
    }

    private (uint X, uint Y) CellIndexOf(CUnit unit) => IndexOf(unit.Owner.Position.ToGround());

    private BattleGridCell? CellAt(uint x, uint y) => ValidIndex(x, y) ? grids[x, y] : null;

    private BattleGridCell? CurrentCellOf(CUnit unit) => CellAt(unit.m_gridIndexX, unit.m_gridIndexY);

    private void File(uint uid, CUnit unit, uint x, uint y)
    {
        grids[x, y].AddObj(uid, unit);
        campMasks[x, y] |= 1 << unit.m_camp;
        (unit.m_gridIndexX, unit.m_gridIndexY) = (x, y);
    }

    private void MoveToCell(BattleGridCell cell, (uint X, uint Y) here)
    {
        var camps = 0;
        foreach (var (uid, unit) in cell.m_dictUnit)
        {
            if (!unit.Exists())
            {
                cell.RemoveObj(uid);
                continue;
            }
            camps |= 1 << unit.m_camp;
            var place = CellIndexOf(unit);
            if (place == here || !ValidIndex(place.X, place.Y))
                continue;
            cell.RemoveObj(uid);
            File(uid, unit, place.X, place.Y);
        }
        campMasks[here.X, here.Y] = camps;
    }
}
