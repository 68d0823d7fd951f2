using System.Globalization;
using Engine;

namespace GameHost;

/// <summary>
/// Parses what summoned soldiers inherit from their summoner. "skill:11&amp;skill2:12" gives them the summoner's attributes, and the skills
/// in their slots 0 and 2 the levels of the summoner's skills 11 and 12. Skills in all other slots are removed.
/// </summary>
internal static class SummonInheritanceParser
{
    private const int SkillSlots = 9;

    /// <summary>
    /// Returns the record from which all soldiers of a summoned troop are copied. Null if the text does not let them inherit anything.
    /// </summary>
    public static UnitInfo? ParseInheritfo(string? text, BaseCorpsInfo corps, UnitInfo? summoner)
    {
        if (text is null || summoner is null || SkillFor(text, 0) < 1)
            return null;
        if (BattleWarriorManager.Instance.GetWarriorData(corps._soldier1) is not { } kind)
            return null;
        var heir = new UnitInfo(kind)
        {
            _hp = summoner._hp,
            _maxHp = summoner._maxHp,
            _mp = summoner._mp,
            _maxMp = summoner._maxMp,
            _atk = summoner._atk,
            _def = summoner._def,
            _mDef = summoner._mDef,
            _utype = summoner._utype,
            _scale = summoner._scale,
            _fetter = summoner._fetter,
        };
        for (var slot = 0; slot < SkillSlots; slot++)
            CopyToHeir(summoner, heir, slot, slot == 0 || SkillAt(summoner, slot) is not null ? SkillFor(text, slot) : 0);
        return heir;
    }

    private static void CopyToHeir(UnitInfo summoner, UnitInfo heir, int slot, int sid)
    {
        if (sid <= 0)
        {
            heir._skillTreeDic?.Remove(slot);
            heir._passivitySkillTreeDic?.Remove(slot);
        }
        else if (summoner._skillInfoExtDic?.TryGetValue(sid, out var level) == true && SkillAt(heir, slot) is { } own)
            (heir._skillInfoExtDic ??= [])[own] = level;
    }

    private static int? SkillAt(UnitInfo soldier, int slot) =>
        soldier._skillTreeDic?.TryGetValue(slot, out var sid) == true ? sid
        : soldier._passivitySkillTreeDic?.TryGetValue(slot, out sid) == true ? sid
        : null;

    private static int SkillFor(string text, int slot)
    {
        var entry = "";
        if (!BattleSkillsManager.Instance.ParseInheritfoStr(text, slot == 0 ? "skill:" : $"skill{slot}:", ref entry))
            return 0;
        if (!int.TryParse(entry, CultureInfo.InvariantCulture, out var sid))
            Log.Warning($"Ignored the inherited skill \"{entry}\" in \"{text}\": its id is not a number.");
        return sid;
    }
}
