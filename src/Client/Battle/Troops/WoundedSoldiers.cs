using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// Soldiers as they came out of an earlier battle. The scripts list them in texts, separated by "#"; each serves one slot of its model.
/// </summary>
internal sealed class WoundedSoldiers
{
    private readonly List<(int Model, int ServerId, int Hp, int MaxHp)> waiting;

    public WoundedSoldiers(LuaTable state, string modelKey, string serverKey, string hpKey, string maxHpKey)
    {
        var (models, ids) = (ReadNumbers(state, modelKey), ReadNumbers(state, serverKey));
        var (hps, maxHps) = (ReadNumbers(state, hpKey), ReadNumbers(state, maxHpKey));
        var listed = new[] { models, ids, hps, maxHps }.Min(list => list.Length);
        if (listed < models.Length)
            Log.Error($"Of {models.Length} wounded soldiers only {listed} are listed in \"{serverKey}\", \"{hpKey}\" and \"{maxHpKey}\".");
        waiting = [.. models.Take(listed).Select((model, i) => (model, ids[i], hps[i], maxHps[i]))];
        TotalHp = hps.Sum(hp => (long)hp);
        IsEmpty = models.Length == 0;
    }

    public long TotalHp { get; }

    public bool IsEmpty { get; }

    /// <summary>Gives the slot the health of the next soldier of its model, if there is one; a dead soldier leaves it empty.</summary>
    public void Restore(UnitInfo slot)
    {
        var next = waiting.FindIndex(s => s.Model == slot._modeid);
        if (next < 0)
            return;
        (_, slot._serverId, slot._hp, slot._maxHp) = waiting[next];
        waiting.RemoveAt(next);
        if (slot._hp == 0)
            slot._modeid = 0;
    }

    private static int[] ReadNumbers(LuaTable state, string key) =>
        [.. (Util.GetLuaTableValue<string>(state, key) ?? "").Split('#', StringSplitOptions.RemoveEmptyEntries)
        .Select(RecordTextParser.Int)];
}
