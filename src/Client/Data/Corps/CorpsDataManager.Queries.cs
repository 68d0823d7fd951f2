namespace GameHost;

/// <summary>Looking things up in the player's army: whole tables, by id, and by position in the table's order.</summary>
public sealed partial class CorpsDataManager
{
    public int getDictionaryCorpsDataCount() => own.Corps.Records.Count;

    public CorpsData? getCorpsDataById(int nId) => own.Corps.ById(nId);

    public CorpsData? getCorpsDataByIndex(int nIndex) => own.Corps.ByIndex(nIndex);

    public SoldierData? getSoldierDataById(int nId) => own.Soldiers.ById(nId);
}
