using Engine;

namespace GameHost;

/// <summary>Converts corps into the records from which troops are created.</summary>
public sealed partial class BattleResourcesManager
{
    // Value of UnitSquareInfo._relief for the player's relief troops, which reinforce the army; EnemyRelief is that for the enemy's.
    internal const int OwnRelief = 1;
    internal const int EnemyRelief = 2;

    /// <summary>Passed in place of the battle type when creating soldiers whose attributes must not depend on it.</summary>
    private const int AnyBattle = 0;

    /// <summary>Soldiers of both camps that have survived the earlier battles in the tower. Empty in all other battles.</summary>
    private readonly MagicTowerSurvivors survivors = new();

    private bool IsTower => BattleType == BattleTypeIds.MagicTower;

    /// <summary>Creates the records for a side's army in the current wave.</summary>
    public List<UnitSquareInfo> SetCorpDate(int nCamp)
    {
        var isOwn = nCamp == (int)Camp.Self;
        if ((isOwn ? CorpsDataList : CorpsOppDataList).Count == 0 && BattleType != BattleTypeIds.Special)
            Log.Info($"----------无可上阵卡牌-------------{nCamp}");
        var records = isOwn
            ? CorpsDataList.Where(corps => corps.Enable).Select(DeployOwnCorps)
            : CorpsOppDataList.Where(corps => corps is { DoBattle: true, Enable: true }).Select(CreateEnemyRecord);
        return [.. records.OfType<UnitSquareInfo>()];
    }

    /// <summary>
    /// Gives a corps that comes from neither a roster nor a monster group the default strength, and the skills in all slots below
    /// <paramref name="skillLock"/>, all at the same level. Returns its strength factors, which the caller can change.
    /// </summary>
    internal static BaseMonsterFormationData FillDefaults(CorpsData corps, int skillLock, int skillLv)
    {
        var factors = corps.baseMonsterFormationData = new BaseMonsterFormationData();
        factors.Normalize();
        (factors.skillLock, factors.skillLv) = (skillLock, skillLv);
        corps.SetSkillsLv(skillLock, skillLv);
        return factors;
    }

    /// <summary>
    /// Creates the record from which a corps is spawned, with all its soldiers at full health. Null for an unknown kind of corps.
    /// </summary>
    internal static UnitSquareInfo? CreateFullHealthRecord(CorpsData corps, int camp) =>
        BuildRecord(corps, camp, left: null, AnyBattle, BattleWarriorManager.Instance.ParseUnitInfo);

    /// <summary>
    /// Creates the record from which one of the player's corps is spawned, without the soldiers and health lost in earlier battles in the
    /// tower. Null for an unknown kind of corps.
    /// </summary>
    internal UnitSquareInfo? CreateOwnRecord(CorpsData corps, int camp, int battleType = AnyBattle)
    {
        var left = survivors.ConsumeReport(corps, (int)Camp.Self);
        var record = BuildRecord(corps, camp, left, battleType, BattleWarriorManager.Instance.ParseUnitInfo);
        if (record is not null)
            Roster.UpdateUnitSquareInfo_Hp(ref record, left, BattleType);
        return record;
    }

    private static UnitSquareInfo? BuildRecord(CorpsData corps, int camp, Report_Troop? left, int battleType, SoldierFillCallback fill)
    {
        if (Config.getBaseCorpsConfigId(corps.BaseId) is not { } kind)
            return null;
        var info = new BaseCorpsInfo(kind);
        Roster.UpdateBaseCorpsInfo(ref info, corps);
        Roster.UpdateBaseCorpsFormation(ref info, left, BattleTypeIds.MagicTower);
        var record = new UnitSquareInfo
        {
            _cid = corps.BaseId,
            _corpsid = corps.CorpsId,
            _tid = corps.Tid,
            _placeID = corps.PlaceID,
            _camp = camp,
        };
        if (!string.IsNullOrEmpty(corps.AuraPath))
            record._auraPath = corps.AuraPath;
        BattleWarriorManager.Instance.ParseBaseCorpsInfo(info, record);
        fill(record, camp, corps.CorpsId, corps, battleType);
        return record;
    }

    private UnitSquareInfo? DeployOwnCorps(CorpsData corps)
    {
        corps.DoBattle = true;
        var isRelief = BattleType != BattleTypeIds.Special && StartingRelief.Contains(corps);
        var record = CreateOwnRecord(corps, (int)Camp.Self, isRelief || BattleType == BattleTypeIds.Special ? BattleType : AnyBattle);
        if (isRelief)
            record?._relief = OwnRelief;
        return record;
    }

    private UnitSquareInfo? CreateEnemyRecord(CorpsData corps)
    {
        var soldiers = BattleWarriorManager.Instance;
        SoldierFillCallback fill = BattleType switch
        {
            BattleTypeIds.GuildBoss => (record, camp, id, data, type) => soldiers.ParseGuildBossUnitInfo(record, camp, id, data, type),
            BattleTypeIds.MagicTower => soldiers.ParseMagicBattleUnitInfo,
            _ => soldiers.ParseUnitInfo,
        };
        return BuildRecord(corps, (int)Camp.Enemy, survivors.ConsumeReport(corps, (int)Camp.Enemy), BattleType, fill);
    }

    private delegate void SoldierFillCallback(UnitSquareInfo record, int camp, int corpsId, CorpsData corps, int battleType);
}
