/*
 * Copies the combat numbers that scripts return for one soldier of a corps into the fields of a
 * UnitInfo. Fill makes a single script call and then reads the returned table key by key, some
 * stats as int and the others as float. Nothing is calculated or kept here, so the key names have
 * to match those that the script writes.
 */
namespace GameHost;

/// <summary>Reads the combat stats of a soldier, which scripts calculate from its corps.</summary>
internal static class ScriptSoldierStatsReader
{
    public static void Fill(UnitInfo unit, CorpsData corps, int soldierId, int camp)
    {
        // The star is taken from the corps, while soldier and camp are the caller's choice. The
        // table is disposed when the method ends, so only plain values are taken out of it.
        using var numbers = ScriptTableHelper.CallForTable("CorpsDataMgr", "GetSoldierData", corps.CorpsId, soldierId, corps.Star, camp);
        // Without a table the unit keeps the values it had, its soldier id included, because the
        // id is set only after this check.
        if (numbers is null)
            return;
        unit._soldierId = soldierId;
        unit._hp = Util.GetLuaTableValue<int>(numbers, "hp");
        unit._def = Util.GetLuaTableValue<int>(numbers, "def");
        unit._atk = Util.GetLuaTableValue<int>(numbers, "atk");
        unit._mDef = Util.GetLuaTableValue<int>(numbers, "mDef");
        unit._blockReduceValue = Util.GetLuaTableValue<int>(numbers, "blockReduceValue");
        unit._blockReducePercent = Util.GetLuaTableValue<int>(numbers, "blockReducePercent");
        unit._crit = Util.GetLuaTableValue<float>(numbers, "crit");
        unit._defCrit = Util.GetLuaTableValue<float>(numbers, "defCrit");
        unit._hit = Util.GetLuaTableValue<float>(numbers, "hit");
        unit._dodge = Util.GetLuaTableValue<float>(numbers, "dodge");
        unit._critRatio = Util.GetLuaTableValue<float>(numbers, "critRatio");
        unit._defCritRatio = Util.GetLuaTableValue<float>(numbers, "defCritRatio");
        unit._hitRatio = Util.GetLuaTableValue<float>(numbers, "hitRatio");
        unit._dodgeRatio = Util.GetLuaTableValue<float>(numbers, "dodgeRatio");
        unit._recoveryRate = Util.GetLuaTableValue<float>(numbers, "recoveryRate");
        unit._sDamageReduce = Util.GetLuaTableValue<float>(numbers, "sDamageReduce");
        unit._pDamageReduce = Util.GetLuaTableValue<float>(numbers, "pDamageReduce");
        unit._pPenetrability = Util.GetLuaTableValue<float>(numbers, "pPenetrability");
        unit._critDamage = Util.GetLuaTableValue<float>(numbers, "critDamage");
        unit._critDamageExt = Util.GetLuaTableValue<float>(numbers, "critDamageExt");
        unit._tenacity = Util.GetLuaTableValue<float>(numbers, "tenacity");
        unit._tenacityBite = Util.GetLuaTableValue<float>(numbers, "tenacityBite");
    }
}
