namespace GameHost;

/// <summary>Queries for the player's army by id or by position in the table.</summary>
public sealed partial class CorpsDataManager
{
    public int getDictionaryCorpsDataCount() => own.Corps.Records.Count;

    public CorpsData? getCorpsDataById(int nId) => own.Corps.ById(nId);

    public CorpsData? getCorpsDataByIndex(int nIndex) => own.Corps.ByIndex(nIndex);

    public SoldierData? getSoldierDataById(int nId) => own.Soldiers.ById(nId);
}
