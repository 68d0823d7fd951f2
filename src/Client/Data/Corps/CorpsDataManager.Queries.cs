namespace GameHost;

/// <summary>Looking things up in the player's army: whole tables, by id, and by position in the table's order.</summary>
public sealed partial class CorpsDataManager
{
    public Dictionary<int, CorpsData> getDictionaryCorpsData() => own.Corps.Records;

    public int getDictionaryCorpsDataCount() => own.Corps.Records.Count;

    public CorpsData? getCorpsDataById(int nId) => own.Corps.ById(nId);

    public CorpsData? getCorpsDataByIndex(int nIndex) => own.Corps.ByIndex(nIndex);

    public Dictionary<int, SoldierData> getDictionarySoldierData() => own.Soldiers.Records;

    public int getDictionarySoldierDataCount() => own.Soldiers.Records.Count;

    public SoldierData? getSoldierDataById(int nId) => own.Soldiers.ById(nId);

    public SoldierData? getSoldierDataByIndex(int nIndex) => own.Soldiers.ByIndex(nIndex);

    public Dictionary<int, CorpsEquipData> getDictionaryCorpsEquipData() => own.Equips.Records;

    public int getDictionaryCorpsEquipDataCount() => own.Equips.Records.Count;

    public CorpsEquipData? getCorpsEquipDataById(int nId) => own.Equips.ById(nId);

    public CorpsEquipData? getCorpsEquipDataByIndex(int nIndex) => own.Equips.ByIndex(nIndex);

    public Dictionary<int, CorpsSoulHeartsData> getDictionaryCorpsSoulHeartsData() => own.SoulHearts.Records;

    public int getDictionaryCorpsSoulHeartsDataCount() => own.SoulHearts.Records.Count;

    public CorpsSoulHeartsData? getCorpsSoulHeartsDataById(int nId) => own.SoulHearts.ById(nId);

    public CorpsSoulHeartsData? getCorpsSoulHeartsDataByIndex(int nIndex) => own.SoulHearts.ByIndex(nIndex);

    public Dictionary<int, CorpsHeartsWashEvent> getDictionaryCorpsHeartsWashEvent() => washEvents.Records;

    public int getDictionaryCorpsHeartsWashEventCount() => washEvents.Records.Count;

    public CorpsHeartsWashEvent? getCorpsHeartsWashEventById(int nId) => washEvents.ById(nId);

    public CorpsHeartsWashEvent? getCorpsHeartsWashEventByIndex(int nIndex) => washEvents.ByIndex(nIndex);

    public bool GetCorpsIsEnable(int nId) => own.Corps.ById(nId) is { Enable: true };

    /// <summary>Every corps, disabled ones included, whatever the line-up.</summary>
    public List<CorpsData> getCanEmbattleCropsArg(int nEmbattleIndex) => [.. own.Corps.Records.Values];

    public CorpsRaceData? getCorpsRaceDataByRace(int race) => races.Records.Values.FirstOrDefault(r => r.Race == race);

    /// <summary>Puts the corps of the line-up first, the stronger before the weaker, and keeps this order.</summary>
    public Dictionary<int, CorpsData> getDictionaryCorpsDataOrder() => Reorder(c => c.Formation, c => c.power);

    /// <summary>Puts the stronger corps first and keeps this order.</summary>
    public Dictionary<int, CorpsData> getDictionaryCorpsDataOrderPower() => Reorder(c => c.power, c => c.Formation);

    /// <summary>Makes a new table: one that was handed out before no longer follows the roster.</summary>
    private Dictionary<int, CorpsData> Reorder(Func<CorpsData, int> first, Func<CorpsData, int> second) =>
        own.Corps.Records = own.Corps.Records
            .OrderByDescending(entry => first(entry.Value))
            .ThenByDescending(entry => second(entry.Value))
            .ToDictionary();
}
