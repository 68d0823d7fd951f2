namespace GameHost;

/// <summary>
/// A troop in numbers. The troop keeps its strength up to date in its own record; what it dealt, took and lost is counted in the
/// report's copy.
/// </summary>
public sealed class CTroopsData
{
    /// <summary>The table of experience that corps rise by.</summary>
    private const int CorpsLevels = 2;

    private static readonly Action<CTroopsData, CTroopsData> CopyValues = FieldCopier.CreateCopier<CTroopsData>(field =>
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

    /// <summary>The experience that the next level needs.</summary>
    public int LevelNeedLevel;

    // Sums over those who live and have been called to the fight.
    public int UnitCount;
    public int CtroopHp;
    public int CtroopMaxHp;
    public int AttackValue;
    public bool IsDead;

    /// <summary>Milliseconds.</summary>
    public int SurvivalTime;

    // Damage dealt and taken count below 0.
    public int HarmValue;
    public int Defense;
    public int Treatment;

    /// <summary>Its own fallen, without those who had become their companion and fell with him.</summary>
    public int KillCount;

    /// <summary>All its soldiers who have fallen. Their companion is none of them.</summary>
    public int Fallen;

    public readonly List<uint> KillList = [];

    /// <summary>Its soldiers as they came, by their ids.</summary>
    public readonly Dictionary<int, UnitInfo> UnitInfoMap_Record = [];

    // The scripts' own.
    public bool IsBoss;
    public bool IsBest;
    public string ModelIcon = "";
    public readonly Dictionary<uint, TroopsSkill> SkillDic = [];

    private CorpsDataManager? corpsDataManager;

    public void initDTroopsdata(CTroop troop)
    {
        corpsDataManager = Facade.GetManager<CorpsDataManager>(ManagerName.CorpsDataManager);
        (Tid, Camp, CorpsID, Cid, Name) = (troop.Tid, troop.Camp, troop.CorpsID, troop.Cid, troop.Owner.Name);
        (ArmyType, Race) = (troop.ArmyType, troop.Race);
        (SupportTroop, BossTroop, IsSuperLegion) = (troop.SupportTroop, troop.BossTroop, troop.ISuper);
        (SurvivalTime, HarmValue, Defense, Treatment) = (0, 0, 0, 0);
        (Quality, Star, Level, CurExp) = PlayerCorps is { } corps
            ? (corps.Quality, corps.Star, corps.Lv, corps.Exp)
            : (troop.TroopQuality, troop.TroopStar, troop.TroopLv, 0);
        LevelNeedLevel = InstanceManager.Config.getLevelUpExp(CorpsLevels, Level);
        Icon = InstanceManager.Config.getBaseCorpsConfigId(Cid)?._sIcon ?? "";
        UpdateDTroopsdata_MaxHp(troop);
        UpdateDTroopsdata(troop);
        IsDead = false;
    }

    public void UpdateDTroopsdata(CTroop troop)
    {
        (UnitCount, CtroopHp, AttackValue) = (0, 0, 0);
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
            LevelNeedLevel = InstanceManager.Config.getLevelUpExp(CorpsLevels, corps.Lv);
        (Level, CurExp) = (corps.Lv, corps.Exp);
    }

    /// <summary>After soldiers were called to the fight.</summary>
    public void UpdateDTroopsdata_MaxHp(CTroop troop)
    {
        CtroopMaxHp = 0;
        foreach (var unit in troop.UnitsMap.Values)
            if (BattleToolkits.IsFighting(unit))
                CtroopMaxHp += unit.MaxHp;
    }

    public void UpdateLifeTime(float seconds) => SurvivalTime += (int)(seconds * 1000f);

    /// <summary>Becomes a copy that shares nothing. The icon, the count of the fallen and the mark of death stay its own.</summary>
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
