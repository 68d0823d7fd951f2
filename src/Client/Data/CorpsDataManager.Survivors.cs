/*
 * Carries losses from one magic tower battle to the next. OnUpdateWin_MagicBattleData replaces
 * both report lists with what the scripts hold, and UpdateCorpsData later uses them to disable
 * corps that have fallen. Both lists are shared state, so the reports have to be fetched before
 * the corps are prepared.
 */
using Lua;

namespace GameHost;

/// <summary>In the magic tower the wounds of one battle go into the next: who of either side is left, as the scripts kept it.</summary>
public sealed partial class CorpsDataManager
{
    private readonly List<Report_Troop> ownSurvivors = [];
    private readonly List<Report_Troop> enemySurvivors = [];

    public void OnUpdateWin_MagicBattleData(int battleType)
    {
        if (battleType != BattleTypes.MagicTower)
            return;
        ownSurvivors.Clear();
        enemySurvivors.Clear();
        using var info = ScriptConfig.Ask("MagicTowerDataMgr", "GetMagicBattleInfo");
        // AddRange runs the lazy Select at once, so the rows are read while the script table is
        // still open.
        ownSurvivors.AddRange(ScriptConfig.Rows(info, "selfDetail").Select(ReadReport));
        enemySurvivors.AddRange(ScriptConfig.Rows(info, "targetDetail").Select(ReadReport));
    }

    /// <summary>Makes the corps of one side ready for a battle; in the tower those that fell before stay out.</summary>
    public void UpdateCorpsData(int camp, int battleType)
    {
        var isOwn = camp == (int)Camp.Self;
        var corps = isOwn ? own.Corps.Records.Values : (IEnumerable<CorpsData>)opponentCorps;
        var reports = isOwn ? ownSurvivors : enemySurvivors;
        foreach (var one in corps)
        {
            (one.DoBattle, one.Enable, one.Loadeded) = (false, true, true);
            if (battleType != BattleTypes.MagicTower)
                continue;
            // Own corps are matched by their corps id, opponents by their base id, which several
            // of them may share.
            var fallen = reports.Find(r => r is { _destruction: true, _destructionStatus: true }
                && (isOwn ? r._corpsid == one.CorpsId : r._cid == one.BaseId));
            if (fallen is null)
                continue;
            // Clearing the flag uses the report up, so that it takes out one corps only. With two
            // opponents of base id 7 and one fallen report for 7, the first is disabled and the
            // second still fights. The lists hold such used reports until they are fetched again.
            fallen._destructionStatus = false;
            one.Enable = false;
        }
    }

    private static Report_Troop ReadReport(LuaTable row)
    {
        var report = new Report_Troop
        {
            _tid = (uint)Util.GetLuaTableValue<int>(row, "_tid"),
            _camp = Util.GetLuaTableValue<int>(row, "_camp"),
            _corpsid = Util.GetLuaTableValue<int>(row, "_corpsid"),
            _cid = Util.GetLuaTableValue<int>(row, "_cid"),
            _cidStatus = Util.GetLuaTableValue<int>(row, "_cidStatus") != 0,
            _destruction = Util.GetLuaTableValue<int>(row, "_destruction") != 0,
            _destructionStatus = Util.GetLuaTableValue<int>(row, "_destructionStatus") != 0,
        };
        // Soldiers are read only for a troop that still stands.
        if (!report._destruction && row["soldierList"] is not null)
            report.soldierList = [.. ScriptConfig.Rows(row, "soldierList").Select(ReadSurvivor)];
        return report;
    }

    private static Report_Unit ReadSurvivor(LuaTable row) => new()
    {
        _camp = Util.GetLuaTableValue<int>(row, "_camp"),
        _modeid = Util.GetLuaTableValue<int>(row, "_modeid"),
        _ratio = Util.GetLuaTableValue<float>(row, "_ratio"),
    };
}
