using Lua;

namespace GameHost;

/// <summary>
/// Survivors of the previous magic tower battle, as stored by scripts. Own troops are identified by corps id, enemy troops only by the base
/// id of their corps.
/// </summary>
internal sealed class MagicTowerSurvivors
{
    private readonly List<Report_Troop> own = [];
    private readonly List<Report_Troop> enemy = [];

    public void Clear()
    {
        own.Clear();
        enemy.Clear();
    }

    public void Read()
    {
        Clear();
        using var info = ScriptTableHelper.CallForTable("MagicTowerDataMgr", "GetMagicBattleInfo");
        own.AddRange(ScriptTableHelper.Rows(info, "selfDetail").Select(ReadReport));
        enemy.AddRange(ScriptTableHelper.Rows(info, "targetDetail").Select(ReadReport));
    }

    /// <summary>
    /// Disables those corps of an army that were wiped out in an earlier battle, so that they do not fight again. Each report of a lost
    /// corps disables only one, because several enemy corps can have the same base id.
    /// </summary>
    public void DisableFallen(IEnumerable<CorpsData> army, int camp)
    {
        foreach (var corps in army)
            if (ReportsOf(corps, camp).FirstOrDefault(r => r is { _destruction: true, _destructionStatus: true }) is { } fallen)
                (fallen._destructionStatus, corps.Enable) = (false, false);
    }

    /// <summary>
    /// Returns the report on a corps's survivors; null if there is none, or if the corps was wiped out. A report on an enemy corps is
    /// returned only once, because several can have the same base id.
    /// </summary>
    public Report_Troop? ConsumeReport(CorpsData corps, int camp)
    {
        var isOwn = camp == (int)Camp.Self;
        var report = ReportsOf(corps, camp).FirstOrDefault(r => !r._destruction && (isOwn || r._cidStatus));
        if (!isOwn)
            report?._cidStatus = false;
        return report;
    }

    private IEnumerable<Report_Troop> ReportsOf(CorpsData corps, int camp) =>
        camp == (int)Camp.Self ? own.Where(r => r._corpsid == corps.CorpsId) : enemy.Where(r => r._cid == corps.BaseId);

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
        if (!report._destruction && row["soldierList"] is not null)
            report.soldierList = [.. ScriptTableHelper.Rows(row, "soldierList").Select(ReadSurvivor)];
        return report;
    }

    private static Report_Unit ReadSurvivor(LuaTable row) => new()
    {
        _camp = Util.GetLuaTableValue<int>(row, "_camp"),
        _modeid = Util.GetLuaTableValue<int>(row, "_modeid"),
        _ratio = Util.GetLuaTableValue<float>(row, "_ratio"),
    };
}
