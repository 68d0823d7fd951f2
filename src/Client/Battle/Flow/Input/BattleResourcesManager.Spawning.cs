using Engine;

namespace GameHost;

/// <summary>Turns corps into the records that troops are made from.</summary>
public sealed partial class BattleResourcesManager
{
    // What marks a troop as one that came to help.
    internal const int OwnRelief = 1;
    internal const int EnemyRelief = 2;

    /// <summary>The kind of battle that soldiers are filled for when it must make no difference.</summary>
    private const int AnyBattle = 0;

    /// <summary>Empty in any battle but one of the tower.</summary>
    private readonly TowerSurvivors survivors = new();

    private bool IsTower => BattleType == BattleTypes.MagicTower;

    /// <summary>The records of a side's army of this wave, as it stands at the beginning.</summary>
    public List<UnitSquareInfo> SetCorpDate(int nCamp)
    {
        var isOwn = nCamp == (int)Camp.Self;
        if ((isOwn ? CorpsDataList : CorpsOppDataList).Count == 0 && BattleType != BattleTypes.Special)
            Log.Info($"----------无可上阵卡牌-------------{nCamp}");
        var records = isOwn
            ? CorpsDataList.Where(corps => corps.Enable).Select(SendOwn)
            : CorpsOppDataList.Where(corps => corps is { DoBattle: true, Enable: true }).Select(SendEnemy);
        return [.. records.OfType<UnitSquareInfo>()];
    }

    /// <summary>Gives a corps that no roster and no group has the strength of its kind, and the skills below a place.</summary>
    internal static BaseMonsterFormationData FillDefaults(CorpsData corps, int skillLock, int skillLv)
    {
        var factors = corps.baseMonsterFormationData = new BaseMonsterFormationData();
        factors.Normalize();
        (factors.skillLock, factors.skillLv) = (skillLock, skillLv);
        corps.SetSkillsLv(skillLock, skillLv);
        return factors;
    }

    /// <summary>The record of a corps with all its soldiers unhurt; null for a kind of corps that does not exist.</summary>
    internal static UnitSquareInfo? UnhurtRecord(CorpsData corps, int camp) =>
        BuildRecord(corps, camp, left: null, AnyBattle, BattleWarriorManager.Instance.ParseUnitInfo);

    /// <summary>The record of one of the player's corps, as the battles of the tower have left it.</summary>
    internal UnitSquareInfo? OwnRecord(CorpsData corps, int camp, int battleType = AnyBattle)
    {
        var left = survivors.TakeReport(corps, (int)Camp.Self);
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
        Roster.UpdateBaseCorpsFormation(ref info, left, BattleTypes.MagicTower);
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

    private UnitSquareInfo? SendOwn(CorpsData corps)
    {
        corps.DoBattle = true;
        var isRelief = BattleType != BattleTypes.Special && StartingRelief.Contains(corps);
        var record = OwnRecord(corps, (int)Camp.Self, isRelief || BattleType == BattleTypes.Special ? BattleType : AnyBattle);
        if (isRelief)
            record?._relief = OwnRelief;
        return record;
    }

    private UnitSquareInfo? SendEnemy(CorpsData corps)
    {
        var soldiers = BattleWarriorManager.Instance;
        SoldierFillCallback fill = BattleType switch
        {
            BattleTypes.GuildBoss => (record, camp, id, data, type) => soldiers.ParseGuildBossUnitInfo(record, camp, id, data, type),
            BattleTypes.MagicTower => soldiers.ParseMagicBattleUnitInfo,
            _ => soldiers.ParseUnitInfo,
        };
        return BuildRecord(corps, (int)Camp.Enemy, survivors.TakeReport(corps, (int)Camp.Enemy), BattleType, fill);
    }

    private delegate void SoldierFillCallback(UnitSquareInfo record, int camp, int corpsId, CorpsData corps, int battleType);
}
