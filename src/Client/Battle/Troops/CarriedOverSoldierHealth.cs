using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// Health of soldiers after an earlier battle. Scripts pass them as strings separated by "#". Each entry restores one slot of its model.
/// </summary>
internal sealed class CarriedOverSoldierHealth
{
    private readonly List<(int Model, int ServerId, int Hp, int MaxHp)> entries;

    public CarriedOverSoldierHealth(LuaTable state, string modelKey, string serverKey, string hpKey, string maxHpKey)
    {
        var (models, ids) = (ReadNumbers(state, modelKey), ReadNumbers(state, serverKey));
        var (hps, maxHps) = (ReadNumbers(state, hpKey), ReadNumbers(state, maxHpKey));
        var listed = new[] { models, ids, hps, maxHps }.Min(list => list.Length);
        if (listed < models.Length)
            Log.Error($"The scripts list {models.Length} soldiers, but only {listed} in \"{serverKey}\", \"{hpKey}\" or \"{maxHpKey}\".");
        entries = [.. models.Take(listed).Select((model, i) => (model, ids[i], hps[i], maxHps[i]))];
        TotalHp = hps.Sum(hp => (long)hp);
        IsEmpty = models.Length == 0;
    }

    public long TotalHp { get; }

    public bool IsEmpty { get; }

    /// <summary>
    /// Fills in the health that a soldier had after the earlier battle: that of the next recorded soldier of the same model, which is then
    /// used up. A dead soldier leaves its slot empty. Without a record, the slot is not changed.
    /// </summary>
    public void Restore(UnitInfo slot)
    {
        var next = entries.FindIndex(s => s.Model == slot._modeid);
        if (next < 0)
            return;
        var entry = entries[next];
        slot._serverId = entry.ServerId;
        slot._hp = entry.Hp;
        slot._maxHp = entry.MaxHp;
        entries.RemoveAt(next);
        if (slot._hp == 0)
            slot._modeid = 0;
    }

    private static int[] ReadNumbers(LuaTable state, string key) =>
    [
        .. (Util.GetLuaTableValue<string>(state, key) ?? "")
            .Split('#', StringSplitOptions.RemoveEmptyEntries)
            .Select(FieldValueParser.Int),
    ];
}
