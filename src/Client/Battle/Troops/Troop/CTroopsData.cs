namespace GameHost;

/// <summary>
/// Statistics of a troop. The troop updates its strength in its own record; damage and losses are counted in the copy that belongs to the
/// battle report.
/// </summary>
public sealed class CTroopsData
{
    /// <summary>Number of the experience table that gives the experience needed for each corps level.</summary>
    private const int CorpsExperienceTable = 2;

    private static readonly Action<CTroopsData, CTroopsData> CopyValues = RecordCopierCompiler.CreateCopier<CTroopsData>(field =>
        !field.IsInitOnly && field.Name is not (nameof(Icon) or nameof(IsDead) or nameof(KillCount)));

    public uint Tid;
    public int Camp;
    public int CorpsID;
    public int Cid;
    public string Name = "";
    public int ArmyType;
    public int Race;
    public bool SupportTroop;
    public bool BossTroop;
    public bool IsSuperLegion;
    public string Icon = "";

    public int Star;
    public int Level;
    public int Quality;
    public int CurExp;

    /// <summary>Experience needed for the next level.</summary>
    public int LevelNeedLevel;

    // Sums over the living, active units.
    public int UnitCount;
    public int CtroopHp;
    public int CtroopMaxHp;
    public int AttackValue;
    public bool IsDead;

    /// <summary>In milliseconds.</summary>
    public int SurvivalTime;

    // Damage dealt and taken is negative.
    public int HarmValue;
    public int Defense;
    public int Treatment;

    /// <summary>Number of the troop's own dead, except units that merged into their companion and died with it.</summary>
    public int KillCount;

    /// <summary>Number of soldiers that the troop has lost. Its companion is not counted.</summary>
    public int Fallen;

    /// <summary>
    /// Number of soldiers that have reached the gate that they attacked, and left the field there. They are also counted as dead.
    /// </summary>
    public int Arrived;

    public readonly List<uint> KillList = [];

    /// <summary>The data that its units were created from, by unit id.</summary>
    public readonly Dictionary<int, UnitInfo> UnitInfoMap_Record = [];

    // Only for scripts.
    public bool IsBoss;
    public bool IsBest;
    public string ModelIcon = "";
    public readonly Dictionary<uint, TroopsSkill> SkillDic = [];

    private CorpsDataManager? corpsDataManager;

    public void initDTroopsdata(CTroop troop)
    {
        corpsDataManager = Facade.GetManager<CorpsDataManager>(ManagerName.CorpsDataManager);
        Tid = troop.Tid;
        Camp = troop.Camp;
        CorpsID = troop.CorpsID;
        Cid = troop.Cid;
        Name = troop.Owner.Name;
        (ArmyType, Race) = (troop.ArmyType, troop.Race);
        SupportTroop = troop.SupportTroop;
        BossTroop = troop.BossTroop;
        IsSuperLegion = troop.ISuper;
        SurvivalTime = 0;
        HarmValue = 0;
        Defense = 0;
        Treatment = 0;
        var playerCorps = PlayerCorps;
        Quality = playerCorps?.Quality ?? troop.TroopQuality;
        Star = playerCorps?.Star ?? troop.TroopStar;
        Level = playerCorps?.Lv ?? troop.TroopLv;
        CurExp = playerCorps?.Exp ?? 0;
        LevelNeedLevel = InstanceManager.Config.getLevelUpExp(CorpsExperienceTable, Level);
        Icon = InstanceManager.Config.getBaseCorpsConfigId(Cid)?._sIcon ?? "";
        UpdateDTroopsdata_MaxHp(troop);
        UpdateDTroopsdata(troop);
        IsDead = false;
    }

    public void UpdateDTroopsdata(CTroop troop)
    {
        UnitCount = 0;
        CtroopHp = 0;
        AttackValue = 0;
        foreach (var unit in troop.UnitsMap.Values)
        {
            if (!BattleToolkits.IsFighting(unit))
                continue;
            UnitCount++;
            CtroopHp += unit.CurHp;
            AttackValue += BattleToolkits.AttackOf(unit);
        }
        (IsDead, IsBest) = (CtroopHp <= 0, false);
        if (PlayerCorps is not { } corps)
            return;
        if (corps.Lv != Level)
            LevelNeedLevel = InstanceManager.Config.getLevelUpExp(CorpsExperienceTable, corps.Lv);
        (Level, CurExp) = (corps.Lv, corps.Exp);
    }

    /// <summary>Updates the maximum health. Call it after units were activated.</summary>
    public void UpdateDTroopsdata_MaxHp(CTroop troop)
    {
        CtroopMaxHp = 0;
        foreach (var unit in troop.UnitsMap.Values)
            if (BattleToolkits.IsFighting(unit))
                CtroopMaxHp += unit.MaxHp;
    }

    public void UpdateLifeTime(float seconds) => SurvivalTime += (int)(seconds * 1000f);

    /// <summary>Becomes a deep copy of another record, except for the icon, the number of dead and the death flag.</summary>
    public void GetTroopData(CTroopsData source)
    {
        CopyValues(source, this);
        KillList.Clear();
        KillList.AddRange(source.KillList);
        SkillDic.Clear();
        foreach (var (id, skill) in source.SkillDic)
            SkillDic[id] = new TroopsSkill(skill);
        UnitInfoMap_Record.Clear();
        foreach (var (uid, info) in source.UnitInfoMap_Record)
            UnitInfoMap_Record[uid] = new UnitInfo(info);
    }

    private CorpsData? PlayerCorps => corpsDataManager?.getCorpsDataById(CorpsID);
}
