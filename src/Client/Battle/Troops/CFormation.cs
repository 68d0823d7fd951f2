using System.Numerics;
using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// The formations of the battle. A troop lays out its own at the place where it stands, and then asks for the slots of its soldiers
/// one by one; the next troop's layout takes the place of it.
/// </summary>
public sealed partial class CFormation
{
    /// <summary>Slots of a formation that says nothing of them.</summary>
    private const int DefaultSlotCount = 25;

    private static readonly PerGame<CFormation> Current = new(() => new CFormation());

    private readonly Dictionary<int, EmbattleStruct> embattleDataDic = [];

    /// <summary>The free slots of the formation that was laid out last, by their number.</summary>
    private readonly SortedDictionary<int, Vector3> embattlePositionDic = [];

    public static CFormation Instance => Current.Value;

    /// <summary>Loads the formations from a table of the scripts, once in a run. False when there is no such table.</summary>
    public bool initConfig(string luaTable)
    {
        embattlePositionDic.Clear();
        if (embattleDataDic.Count > 0)
        {
            Log.Info("The formations are loaded already.");
            return true;
        }
        return NumberedTableReader.ReadRows(luaTable, "eid", Add);
    }

    public int GetEmbattleCount(int eid) => embattleDataDic.GetValueOrDefault(eid)?._count ?? 0;

    public int GetEmbattleMaxCount(int eid) => embattleDataDic.GetValueOrDefault(eid)?._maxCount ?? 0;

    public int GetEmbattleRow(int eid) => embattleDataDic.GetValueOrDefault(eid)?._row ?? 0;

    public int GetEmbattleCol(int eid) => embattleDataDic.GetValueOrDefault(eid)?._col ?? 0;

    public float GetEmbattleSpace(int eid) => embattleDataDic.GetValueOrDefault(eid)?._space ?? 0f;

    /// <summary>The mark of a slot; 0 in an unknown formation.</summary>
    public int GetEmbattleValue(int eid, int index) => embattleDataDic.GetValueOrDefault(eid)?._valueList[index] ?? 0;

    /// <summary>Lays a formation out around a place, turned. Slot 0 is at the back on the left; lines fill from left to right.</summary>
    public void Embattle(int eid, Vector3 anchor, Quaternion rotation)
    {
        embattlePositionDic.Clear();
        var slots = GetEmbattleMaxCount(eid) < 1 ? DefaultSlotCount : GetEmbattleMaxCount(eid);
        var space = GetEmbattleSpace(eid) + 25f / slots;
        var perLine = GetEmbattleCol(eid);
        var corner = new Vector3(-CenterOffset(GetEmbattleRow(eid)), 0f, -CenterOffset(perLine));
        for (var slot = 0; slot < slots; slot++)
        {
            var (line, place) = perLine == 0 ? (0, slot) : Math.DivRem(slot, perLine);
            embattlePositionDic[slot] = anchor + Vector3.Transform((corner + new Vector3(place, 0f, line)) * space, rotation);
        }
    }

    /// <summary>Takes the next free slot with a soldier's mark. Without one he stands where the troop does.</summary>
    public Vector3 Compute(int eid, int stanceMarker, Vector3 anchor)
    {
        foreach (var (slot, position) in embattlePositionDic)
        {
            if (slot >= GetEmbattleMaxCount(eid) || GetEmbattleValue(eid, slot) != stanceMarker)
                continue;
            embattlePositionDic.Remove(slot);
            return position;
        }
        Log.Warning($"Formation {eid} has no slot left for soldiers of group {stanceMarker}.");
        return anchor;
    }

    /// <summary>From the middle of so many slots to the first one.</summary>
    private static float CenterOffset(int slots) => slots / 2 - (slots % 2 == 0 ? 0.5f : 0f);

    private void Add(int eid, LuaTable row)
    {
        var formation = RecordFieldReader<EmbattleStruct>.Read(new EmbattleStruct(), new LuaTableRecordSource(row));
        for (var slot = 1; slot <= formation._maxCount; slot++)
            formation._valueList.Add(Util.ConvertScriptValue<int>(row[slot] ?? throw new FormatException($"slot {slot} has no mark")));
        if (!embattleDataDic.TryAdd(eid, formation))
            Log.Warning("---same Embattle id-------------");
    }
}
