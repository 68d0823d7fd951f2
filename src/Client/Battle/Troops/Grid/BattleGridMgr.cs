using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Finds units by position, with a grid of cells around the world's origin. The grid's second axis, "y", is the world's z. Units beyond its
/// lower edges are stored in the edge cells; units beyond its upper edges are not stored.
/// </summary>
public sealed partial class BattleGridMgr
{
    /// <summary>Position of the world's origin relative to the grid's lower corner.</summary>
    private readonly Vector2 centre;

    private readonly Vector2 gridSize;
    private readonly Vector2 cellSize;
    private readonly uint xIndex;
    private readonly uint yIndex;
    private readonly BattleGridCell[,] grids;

    /// <summary>For each cell, one bit per camp that may have units there. Lets searches skip most cells.</summary>
    private readonly int[,] campMasks;

    /// <summary>
    /// Radius of the largest unit so far. Searches that add units to a
    /// dictionary are extended by it, since cells store units by their centre.
    /// </summary>
    private float maxRadius;

    public BattleGridMgr(uint gridXLen, uint gridYLen, uint cellXLen, uint cellYLen)
    {
        centre = new(gridXLen >> 1, gridYLen >> 1);
        gridSize = new(gridXLen, gridYLen);
        cellSize = new(cellXLen, cellYLen);
        xIndex = cellXLen == 0 ? 0 : gridXLen / cellXLen;
        yIndex = cellYLen == 0 ? 0 : gridYLen / cellYLen;
        grids = new BattleGridCell[xIndex, yIndex];
        campMasks = new int[xIndex, yIndex];
        for (var x = 0; x < xIndex; x++)
            for (var y = 0; y < yIndex; y++)
                grids[x, y] = new BattleGridCell();
    }

    /// <summary>Extends the searches for a unit of this radius. Smaller radii do not reduce the margin again.</summary>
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

    /// <summary>Removes the unit from the cell at its position and from the cell that stores it, which differ if it has moved.</summary>
    public void RemoveObjFromCell(CUnit? unit)
    {
        if (unit is null)
            return;
        var (x, y) = CellIndexOf(unit);
        var uid = unit.uID;
        CellAt(x, y)?.RemoveObj(uid);
        CurrentCellOf(unit)?.RemoveObj(uid);
    }

    /// <summary>Moves units that have entered another cell and removes destroyed ones. Dead units remain.</summary>
    public void Update()
    {
        for (uint x = 0; x < xIndex; x++)
            for (uint y = 0; y < yIndex; y++)
                if (campMasks[x, y] != 0)
                    UpdateCell(grids[x, y], (x, y));
    }

    public void RemoveAll()
    {
        foreach (var cell in grids)
            cell.RemoveAll();
    }

    /// <summary>
    /// Returns the column and row of the grid cell at a position on the ground. Positions beyond the
    /// lower edges give the edge cell, and those beyond the upper edges an index outside the grid.
    /// </summary>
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

    private void UpdateCell(BattleGridCell cell, (uint X, uint Y) here)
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
            var index = CellIndexOf(unit);
            if (index == here || !ValidIndex(index.X, index.Y))
                continue;
            cell.RemoveObj(uid);
            File(uid, unit, index.X, index.Y);
        }
        campMasks[here.X, here.Y] = camps;
    }
}
