using System.Numerics;
using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// The formations of a battle. A troop calls <see cref="Embattle"/> to lay out its formation, and then <see cref="Compute"/> to get a slot
/// for each soldier. There is only one layout at a time.
/// </summary>
public sealed partial class CFormation
{
    /// <summary>Number of soldier slots in a formation whose configuration does not give it.</summary>
    private const int DefaultSlotCount = 25;

    internal static readonly PerGame<CFormation> Current = new(() => new CFormation());

    private readonly Dictionary<int, EmbattleStruct> formations = [];

    /// <summary>Positions of the slots in the current layout that no soldier has taken yet, by slot number.</summary>
    private readonly SortedDictionary<int, Vector3> freeSlots = [];

    public static CFormation Instance => Current.Value;

    /// <summary>Loads the formations from a script table, once per run. Returns false if there is no such table.</summary>
    public bool initConfig(string luaTable)
    {
        freeSlots.Clear();
        if (formations.Count > 0)
        {
            Log.Info("Formations are already loaded.");
            return true;
        }
        return ScriptTableRowIterator.ReadRows(luaTable, "eid", Add);
    }

    public int GetEmbattleCount(int eid) => formations.GetValueOrDefault(eid)?._count ?? 0;

    public int GetEmbattleMaxCount(int eid) => formations.GetValueOrDefault(eid)?._maxCount ?? 0;

    public int GetEmbattleRow(int eid) => formations.GetValueOrDefault(eid)?._row ?? 0;

    public int GetEmbattleCol(int eid) => formations.GetValueOrDefault(eid)?._col ?? 0;

    public float GetEmbattleSpace(int eid) => formations.GetValueOrDefault(eid)?._space ?? 0f;

    /// <summary>Group of soldiers that the slot is for; 0 for an unknown formation.</summary>
    public int GetEmbattleValue(int eid, int index) => formations.GetValueOrDefault(eid)?._valueList[index] ?? 0;

    /// <summary>
    /// Lays out a formation around a position. Slot 0 is at the back on the left, and lines are filled from left to right.
    /// </summary>
    public void Embattle(int eid, Vector3 anchor, Quaternion rotation)
    {
        freeSlots.Clear();
        var slots = GetEmbattleMaxCount(eid) < 1 ? DefaultSlotCount : GetEmbattleMaxCount(eid);
        var space = GetEmbattleSpace(eid) + 25f / slots;
        var perLine = GetEmbattleCol(eid);
        var corner = new Vector3(-CenterOffset(GetEmbattleRow(eid)), 0f, -CenterOffset(perLine));
        for (var slot = 0; slot < slots; slot++)
        {
            var (line, place) = perLine == 0 ? (0, slot) : Math.DivRem(slot, perLine);
            freeSlots[slot] = anchor + Vector3.Transform((corner + new Vector3(place, 0f, line)) * space, rotation);
        }
    }

    /// <summary>Takes the next free slot for a group of soldiers and returns its position, or the anchor if there is none.</summary>
    public Vector3 Compute(int eid, int stanceMarker, Vector3 anchor)
    {
        foreach (var (slot, position) in freeSlots)
        {
            if (slot >= GetEmbattleMaxCount(eid) || GetEmbattleValue(eid, slot) != stanceMarker)
                continue;
            freeSlots.Remove(slot);
            return position;
        }
        Log.Warning($"Formation {eid} has no slot left for group {stanceMarker}. The unit is placed at the troop's position.");
        return anchor;
    }

    /// <summary>Returns how many slot widths the first slot of a row is away from the row's centre.</summary>
    /// <param name="slots">Number of slots in the row.</param>
    private static float CenterOffset(int slots) => slots / 2 - (slots % 2 == 0 ? 0.5f : 0f);

    private void Add(int eid, LuaTable row)
    {
        var formation = RecordReader<EmbattleStruct>.Read(new EmbattleStruct(), new LuaTableRecordFieldSource(row));
        for (var slot = 1; slot <= formation._maxCount; slot++)
            formation._valueList.Add(Util.ConvertScriptValue<int>(row[slot] ?? throw new FormatException($"slot {slot} has no group")));
        if (!formations.TryAdd(eid, formation))
            Log.Warning("---same Embattle id-------------");
    }
}
