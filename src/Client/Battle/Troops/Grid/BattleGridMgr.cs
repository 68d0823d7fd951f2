using Engine;

namespace GameHost;

/// <summary>
/// Who stands where: the battlefield cut into cells around the world's origin. Its second axis, "y", is the world's z. Who
/// stands before its near edges is filed at them; who stands behind its far edges is not filed.
/// </summary>
public sealed partial class BattleGridMgr
{
    private readonly uint m_gridXLen;
    private readonly uint m_gridYLen;
    private readonly uint m_cellXLen;
    private readonly uint m_cellYLen;
    private readonly uint m_xIndex;
    private readonly uint m_yIndex;
    private readonly BattleGridCell[,] m_grids;

    /// <summary>A bit for each camp that may be in a cell. Most hold nobody or only the searcher's friends, and are passed over.</summary>
    private readonly int[,] campsIn;

    /// <summary>Soldiers are filed by their centres, so every search is wider by the widest of them.</summary>
    private float m_maxRadius;

    public BattleGridMgr(uint gridXLen, uint gridYLen, uint cellXLen, uint cellYLen)
    {
        (m_gridXLen, m_gridYLen, m_cellXLen, m_cellYLen) = (gridXLen, gridYLen, cellXLen, cellYLen);
        m_xIndex = cellXLen == 0 ? 0 : gridXLen / cellXLen;
        m_yIndex = cellYLen == 0 ? 0 : gridYLen / cellYLen;
        m_grids = new BattleGridCell[m_xIndex, m_yIndex];
        campsIn = new int[m_xIndex, m_yIndex];
        for (var x = 0; x < m_xIndex; x++)
            for (var y = 0; y < m_yIndex; y++)
                m_grids[x, y] = new BattleGridCell();
    }

    /// <summary>The margin of the searches only grows.</summary>
    public void SetMaxRadius(float radius) => m_maxRadius = Math.Max(m_maxRadius, radius);

    public bool ValidIndex(uint x, uint y) => x < m_xIndex && y < m_yIndex;

    public void AddObjToCell(CUnit? unit)
    {
        if (unit is null)
            return;
        var (x, y) = PlaceOf(unit);
        if (!ValidIndex(x, y))
            return;
        var uid = unit.m_AttributeManager.GetUID();
        FiledCellOf(unit)?.RemoveObj(uid);
        File(uid, unit, x, y);
    }

    /// <summary>Looks where he stands and where he was filed: he may have walked on since.</summary>
    public void RemoveObjFromCell(CUnit? unit)
    {
        if (unit is null)
            return;
        var (x, y) = PlaceOf(unit);
        var uid = unit.m_AttributeManager.GetUID();
        CellAt(x, y)?.RemoveObj(uid);
        FiledCellOf(unit)?.RemoveObj(uid);
    }

    /// <summary>Files anew who has walked into another cell, and drops who exists no more. The dead stay.</summary>
    public void Update()
    {
        for (uint x = 0; x < m_xIndex; x++)
            for (uint y = 0; y < m_yIndex; y++)
                if (campsIn[x, y] != 0)
                    Refile(m_grids[x, y], (x, y));
    }

    public void RemoveAll()
    {
        foreach (var cell in m_grids)
            cell.RemoveAll();
    }

    private static uint IndexOf(float world, uint gridLength, uint cellLength) =>
        (uint)(Math.Clamp(world + (gridLength >> 1), 0f, gridLength) / cellLength);

    private uint Column(float x) => IndexOf(x, m_gridXLen, m_cellXLen);

    private uint Row(float z) => IndexOf(z, m_gridYLen, m_cellYLen);

    private (uint X, uint Y) PlaceOf(CUnit unit)
    {
        var position = unit.Owner.Position;
        return (Column(position.X), Row(position.Z));
    }

    private BattleGridCell? CellAt(uint x, uint y) => ValidIndex(x, y) ? m_grids[x, y] : null;

    private BattleGridCell? FiledCellOf(CUnit unit) => CellAt(unit.m_gridIndexX, unit.m_gridIndexY);

    private void File(uint uid, CUnit unit, uint x, uint y)
    {
        m_grids[x, y].AddObj(uid, unit);
        campsIn[x, y] |= 1 << unit.m_camp;
        (unit.m_gridIndexX, unit.m_gridIndexY) = (x, y);
    }

    private void Refile(BattleGridCell cell, (uint X, uint Y) here)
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
            var place = PlaceOf(unit);
            if (place == here || !ValidIndex(place.X, place.Y))
                continue;
            cell.RemoveObj(uid);
            File(uid, unit, place.X, place.Y);
        }
        campsIn[here.X, here.Y] = camps;
    }
}
