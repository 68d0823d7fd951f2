using System.Globalization;
using Engine;
using Lua;
using Lines = System.Collections.Generic.Dictionary<int, System.Collections.Generic.List<GameHost.BattleTalkData>>;

namespace GameHost;

/// <summary>The lines that soldiers say in battles. They are read from scripts once and cached: callers must not change them.</summary>
public sealed class BattleTalkConfigData
{
    internal static readonly PerGame<BattleTalkConfigData> Current = new(() => new BattleTalkConfigData());

    private readonly Lines linesOfBattles = [], linesOfSkills = [];

    public static BattleTalkConfigData Instance => Current.Value;

    /// <summary>Lines of a battle, in the order of their keys.</summary>
    public IReadOnlyList<BattleTalkData> InitTalkDataConfig(int nId) =>
        QueryLines(linesOfBattles, "BattleTalkInfoDataMgr", "GetDataByTalkID", nId, "talkeText");

    /// <summary>Lines that soldiers call out when they use a skill.</summary>
    public IReadOnlyList<BattleTalkData> InitSoliderTalkDataConfig(int nId) =>
        QueryLines(linesOfSkills, "BaseSoldierTalkDataMgr", "GetDataBySoliderTalkid", nId, "des");

    /// <summary>
    /// Returns the lines of dialogue with this id from the cache, or else from a function of a script module. <paramref name="textKey"/> is
    /// the field with the text. A missing table is not cached: the next call tries again.
    /// </summary>
    private static List<BattleTalkData> QueryLines(Lines cache, string module, string function, int id, string textKey)
    {
        if (cache.TryGetValue(id, out var lines))
            return lines;
        using var table = ScriptTableHelper.CallForTable(module, function, id);
        if (table is null)
            return [];
        var rows = table.Entries().OrderBy(entry => entry.Key is string ? 0 : Convert.ToDouble(entry.Key, CultureInfo.InvariantCulture));
        return cache[id] = [.. rows.Select(entry => entry.Value).OfType<LuaTable>().Select(row => Read(row, textKey))];
    }

    private static BattleTalkData Read(LuaTable row, string textKey)
    {
        using (row)
        {
            var source = new LuaTableRecordFieldSource(row);
            return RecordReader<BattleTalkData>.Read(new BattleTalkData { _talkeText = source.Text(textKey) }, source);
        }
    }
}
