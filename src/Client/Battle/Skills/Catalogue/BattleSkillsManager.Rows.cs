/*
 * Builds the catalogue's records in two steps: RecordReader fills the fields it can take straight
 * from a row, then the code here adds nested lists and values that need conversion or a lookup.
 * The loaders pass the Read methods to Load, which adds a record only after its reader returns, so
 * an exception keeps the row out of the catalogue. References by id are resolved through the
 * CopyOf methods while the row is read, with ids that the first step must already have set.
 */
using System.Numerics;
using Lua;

namespace GameHost;

/// <summary>Creates skill records from the rows of the scripts' tables.</summary>
public sealed partial class BattleSkillsManager
{
    private static T ReadValues<T>(LuaTable row) where T : class, new() =>
        RecordReader<T>.Read(new T(), new LuaTableRecordFieldSource(row));

    /// <summary>
    /// Returns the list that a script table stores under a key, with each item converted by <paramref name="read"/>. Null if the list is
    /// missing or empty.
    /// </summary>
    private static List<T>? ReadList<T>(LuaTable row, string key, Func<object?, T> read)
    {
        using var list = (LuaTable?)row[key];
        // The spread runs all conversions before the Lua table is disposed. An empty list becomes
        // null, so callers have a single case to test.
        return list is { Length: > 0 } ? [.. list.ToArray().Select(read)] : null;
    }

    /// <summary>
    /// Returns the list of tables that a script table stores under a key, with each converted by <paramref name="read"/>. Null if the list
    /// is missing or empty.
    /// </summary>
    private static List<T>? ReadRows<T>(LuaTable row, string key, Func<LuaTable, T> read) => ReadList(row, key, item =>
    {
        // The inner table is disposed as soon as the callback returns, so the callback must not
        // keep it or return a sequence that still reads from it.
        using var inner = (LuaTable)item!;
        return read(inner);
    });

    private static int Int(LuaTable row, string key) => Util.GetLuaTableValue<int>(row, key);

    private static float Float(LuaTable row, string key) => Util.GetLuaTableValue<float>(row, key);

    private static SattributeData ReadAttribute(LuaTable row)
    {
        var attribute = ReadValues<SattributeData>(row);
        attribute._critInfoVec = ReadRows(row, "critInfo", ReadValues<CritInfo>);
        return attribute;
    }

    private BattleSkillInfo ReadUnit(LuaTable row)
    {
        var unit = ReadValues<BattleSkillInfo>(row);
        unit.Scope = Int(row, "scope");
        unit._offsetAngles = ReadList(row, "offsetAngles", Util.ConvertScriptValue<float>);
        unit._summonedObjectData = ReadRows(row, "summonedObjects", ReadSummonedObject);
        unit._uidExtData = ReadRows(row, "uidExt", r => CopyOfUnit(Int(r, "uide"), unit._sid));
        unit._sequelaeData = ReadRows(row, "sequelaes", ReadValues<SequelaeData>);
        unit._sattributeData = ReadRows(row, "toAttributes", ReadAttribute);
        return unit;
    }

    private SummonedObject ReadSummonedObject(LuaTable row)
    {
        var summoned = ReadValues<SummonedObject>(row);
        summoned._battleSkillInfo = CopyOfUnit(Int(row, "suide"), sid: 0);
        // Needs at least three parts and ignores further ones: "1&0&2" gives (1, 0, 2), while
        // "1&0" leaves the send point unchanged.
        if (summoned._sendPointStr?.Split('&') is [var x, var y, var z, ..])
            summoned._sendPoint = new Vector3(FieldValueParser.Float(x), FieldValueParser.Float(y), FieldValueParser.Float(z));
        // If there are several positions, the last one counts.
        using var places = (LuaTable?)row["position"];
        // Lua lists start at 1, so the length is itself the index of the last item: with three
        // positions, this reads item 3.
        using var last = (LuaTable?)places?[places.Length];
        if (last is null)
            return summoned;
        summoned._radius = Float(last, "radius");
        summoned._angle = Float(last, "angle");
        summoned._layout = Int(last, "layout");
        (summoned._targetPosX, summoned._targetPosY) = (Float(last, "targetPosX"), Float(last, "targetPosY"));
        return summoned;
    }

    private BattleSequenceSkillInfo ReadSkill(LuaTable row, LuaFunction texts)
    {
        var skill = ReadValues<BattleSequenceSkillInfo>(row);
        skill._name = NameOf(skill._sid, texts);
        skill._intervalTimeList = ReadRows(row, "intervalTimeTable", r => Float(r, "actionTime"));
        skill._intervalActionList = ReadRows(row, "intervalActionTable", ReadValues<ActionTableInfo>);
        skill._battlePassivenessVec = ReadRows(row, "passivenessTable", r => Int(r, "rid"));
        // Sequence entries become copies of units, requested with this skill's id, whereas the
        // passive and addition lists keep bare ids.
        skill._battleSkillInfoVec = ReadRows(row, "sequence", r => CopyOfUnit(Int(r, "uid"), skill._sid));
        skill._battleSkillInfoExtVec = ReadRows(row, "additionTable", r => Int(r, "aid"));
        return skill;
    }

    private PassiveResults ReadResult(LuaTable row)
    {
        var result = ReadValues<PassiveResults>(row);
        // Zero and negative ids mean no extra unit; a value of -1 is stored as 0.
        if (result._uidExt > 0)
            result._uidExtData = CopyOfUnit(result._uidExt, sid: 0);
        else
            result._uidExt = 0;
        return result;
    }

    private BattleSequenceSkillInfo_Pas ReadPassiveSkill(LuaTable row)
    {
        var skill = ReadValues<BattleSequenceSkillInfo_Pas>(row);
        if (ReadRows(row, "sequence", group => (Conditions: ReadIds(group, "cid"), Results: ReadIds(group, "rid"))) is not { } groups)
            return skill;
        // Groups are flattened in order, so their boundaries are lost: condition lists [1, 2] and
        // [3] become 1, 2, 3.
        skill._passiveConditionsList = [.. groups.SelectMany(g => g.Conditions).Select(CopyOfCondition)];
        skill._passiveResultsList = [.. groups.SelectMany(g => g.Results).Select(rid => CopyOfResult(rid, skill._psid))];
        return skill;
    }

    /// <summary>
    /// The array is fetched, and a missing list throws, at the call itself. Only the id conversion
    /// is deferred, and it works on the array, so it can run after ReadRows has disposed the group.
    /// </summary>
    private static IEnumerable<int> ReadIds(LuaTable group, string key) =>
        Util.GetLuaTableValue<object[]>(group, key)?.Select(Util.ConvertScriptValue<int>)
        ?? throw new FormatException($"a group lacks the list \"{key}\"");
}
