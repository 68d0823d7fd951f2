using System.Globalization;

namespace GameHost;

/// <summary>
/// Counts the objects that a battle needs in <paramref name="Records"/>. For each new record it adds the path of the
/// object to <paramref name="Paths"/>.
/// </summary>
internal readonly record struct BattlePoolDemandCounter(Dictionary<string, BattlePrefabResInfo> Records, List<string> Paths)
{
    /// <summary>
    /// Number of objects by which each request raises the maximum size of a pool beyond the number that it needs.
    /// WideMargin is the larger alternative.
    /// </summary>
    public const int Margin = 99, WideMargin = 999;

    private const int TemplateRow = 0, SoundRow = 1;

    /// <summary>Returns the ids of the kinds of soldiers in a corps, including those it can summon, with the number of each.</summary>
    public static IEnumerable<(int Id, int Count)> SoldiersOf(CorpsData corps)
    {
        if (InstanceManager.Config.getBaseCorpsConfigId(corps.BaseId) is not { } kind)
            return [];
        return
        [
            (kind._soldier1, kind._value1), (kind._soldier2, kind._value2), (kind._soldier3, kind._value3),
            (kind._soldier4, kind._value4), (kind._soldier5, kind._value5), (kind._summonSoldier, kind._summonSoldierNum),
        ];
    }

    /// <summary>
    /// Counts the soldiers of an army in this counter, and other objects that these soldiers need,
    /// such as projectiles, in <paramref name="linked"/>.
    /// </summary>
    public void AddArmy(IEnumerable<CorpsData>? army, BattlePoolDemandCounter linked)
    {
        foreach (var corps in army ?? [])
            foreach (var (id, count) in SoldiersOf(corps))
                if (AddSoldiers(id, count) is { } kind)
                    linked.AddLinked(kind, corps, count);
    }

    /// <summary>
    /// Adds soldiers of one kind, given by its id, to the counted objects. Returns the data of the kind; null if the kind is unknown or the
    /// number is 0.
    /// </summary>
    public UnitInfo? AddSoldiers(int id, int count)
    {
        if (id < 1 || count < 1)
            return null;
        if (BattleWarriorManager.Instance.GetWarriorData(id) is not { _modeName: { } name } kind)
        {
            Engine.Log.Warning($"unitInfo == null, soliderID = {id}");
            return null;
        }
        Grow(RecordOf(name, kind._path ?? ""), count, count + Margin);
        return kind;
    }

    /// <summary>
    /// Counts the objects that soldiers of one kind need, such as projectiles, unless they were counted before. Includes those for skills
    /// that the soldiers have not learned.
    /// </summary>
    public void AddNewLinked(UnitInfo kind, int soldiers)
    {
        foreach (var row in Rows(kind._modeName!))
        {
            if (!IsTemplate(row) || Records.ContainsKey(row.name!))
                continue;
            var record = RecordOf(row.name!, row.path!);
            record._countFlag = soldiers;
            record._count = row.count * soldiers;
            record._maxCount = row.count * soldiers + WideMargin;
        }
    }

    /// <summary>
    /// Counts the objects that the scripts' preload table lists under a key. <paramref name="margin"/> is the number of additional objects
    /// that each pool may create.
    /// </summary>
    public void AddRows(string key, int margin)
    {
        foreach (var row in Rows(key))
            Add(row, times: 1, margin);
    }

    /// <summary>
    /// Counts the objects that skills need, given the skills' ids. <paramref name="margin"/> is the number of additional objects that each
    /// pool may create.
    /// </summary>
    public void AddSkills(IEnumerable<int>? skills, int margin)
    {
        foreach (var skill in skills ?? [])
            AddRows(skill.ToString(CultureInfo.InvariantCulture), margin);
    }

    private static IEnumerable<BattlePreloadData> Rows(string key) =>
        (InstanceManager.Config.GetBattlePrealoadDataDic().GetValueOrDefault(key) ?? [])
        .Where(row => !string.IsNullOrEmpty(row?.name) && !string.IsNullOrEmpty(row.path));

    /// <summary>
    /// Whether a row of the preload table names a template, which needs a pool. If it names a sound, loads the sound and returns false.
    /// </summary>
    private static bool IsTemplate(BattlePreloadData row)
    {
        if (row.resType == SoundRow)
            SoundController.Instance?.LoadAudioResource(row.name!, row.path!);
        return row.resType == TemplateRow;
    }

    private static bool HasLearned(UnitInfo kind, CorpsData corps, int slot) =>
        (kind._skillTreeDic?.ContainsKey(slot) == true || kind._passivitySkillTreeDic?.ContainsKey(slot) == true)
        && corps.GetSkillLv(slot) >= 1;

    private static void Grow(BattlePrefabResInfo record, int count, int limit)
    {
        record._count = Math.Max(0, record._count + count);
        record._maxCount = Math.Max(record._maxCount + limit, record._count);
    }

    private void AddLinked(UnitInfo kind, CorpsData corps, int soldiers)
    {
        // In a special battle, corps have all their skills, whether or not they have learned them.
        var hasAllSkills = BattleResourcesManager.Instance.BattleType == BattleTypeIds.Special;
        foreach (var row in Rows(kind._modeName!))
            if (row.condtionSkills == 0 || hasAllSkills || HasLearned(kind, corps, row.condtionSkills))
                Add(row, soldiers, Margin);
    }

    /// <summary>
    /// Counts the objects of a row. If it has a "countFlag", that number of requests shares the instances, and the remainder is added to
    /// the next call.
    /// </summary>
    private void Add(BattlePreloadData row, int times, int margin)
    {
        if (!IsTemplate(row))
            return;
        var record = RecordOf(row.name!, row.path!);
        record._countFlag += times;
        var portions = row.countFlag == 0 ? times : record._countFlag / row.countFlag;
        if (portions >= 2)
            record._countFlag -= row.countFlag * portions;
        Grow(record, row.count * (portions == 0 ? 1 : portions), row.count * times + margin);
    }

    private BattlePrefabResInfo RecordOf(string name, string path)
    {
        if (Records.TryGetValue(name, out var record))
            return record;
        Paths.Add(path);
        return Records[name] = new BattlePrefabResInfo { _modeName = name, _modePath = path };
    }
}
