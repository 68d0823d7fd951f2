using System.Globalization;
using Engine;

namespace GameHost;

/// <summary>
/// What summoned soldiers have of their summoner. "skill:11&amp;skill2:12" gives them his strength, and for their skills in places 0
/// and 2 his levels of the skills 11 and 12; they lose the skills in all other places.
/// </summary>
internal static class Inheritance
{
    private const int SkillPlaces = 9;

    /// <summary>The soldier of whom all in the troop are copies; null when they inherit nothing.</summary>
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
        for (var place = 0; place < SkillPlaces; place++)
            HandDown(summoner, heir, place, place == 0 || SkillAt(summoner, place) is not null ? SkillFor(text, place) : 0);
        return heir;
    }

    private static void HandDown(UnitInfo summoner, UnitInfo heir, int place, int sid)
    {
        if (sid <= 0)
        {
            heir._skillTreeDic?.Remove(place);
            heir._passivitySkillTreeDic?.Remove(place);
        }
        else if (summoner._skillInfoExtDic?.TryGetValue(sid, out var level) == true && SkillAt(heir, place) is { } own)
            (heir._skillInfoExtDic ??= [])[own] = level;
    }

    private static int? SkillAt(UnitInfo soldier, int place) =>
        soldier._skillTreeDic?.TryGetValue(place, out var sid) == true ? sid
        : soldier._passivitySkillTreeDic?.TryGetValue(place, out sid) == true ? sid
        : null;

    private static int SkillFor(string text, int place)
    {
        var entry = "";
        if (!BattleSkillsManager.Instance.ParseInheritfoStr(text, place == 0 ? "skill:" : $"skill{place}:", ref entry))
            return 0;
        if (!int.TryParse(entry, CultureInfo.InvariantCulture, out var sid))
            Log.Warning($"\"{entry}\" is no skill that could be inherited, in \"{text}\".");
        return sid;
    }
}
