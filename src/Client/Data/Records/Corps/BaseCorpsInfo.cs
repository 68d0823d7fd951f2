namespace GameHost;

/// <summary>Configuration of a corps. Records are shared: copy one before changing it for a battle.</summary>
public sealed class BaseCorpsInfo
{
    private static readonly Action<BaseCorpsInfo, BaseCorpsInfo> CopyValues =
        RecordCopierCompiler.CreateCopier<BaseCorpsInfo>(field => field.Name != nameof(enable));

    [RecordFieldKey("id")] public int _bid;
    [RecordFieldKey("name")] public string? _name;
    [RecordFieldKey("des")] public string? _des;
    [RecordFieldKey("lev")] public int _lev;
    [RecordFieldKey("star")] public int _star;
    public int _quality;
    [RecordFieldKey("race")] public int _race;

    /// <summary>Army kind.</summary>
    [RecordFieldKey("type")] public int _type;

    [RecordFieldKey("soldier1")] public int _soldier1;
    [RecordFieldKey("value1")] public int _value1;
    [RecordFieldKey("soldier2")] public int _soldier2;
    [RecordFieldKey("value2")] public int _value2;
    [RecordFieldKey("soldier3")] public int _soldier3;
    [RecordFieldKey("value3")] public int _value3;
    [RecordFieldKey("soldier4")] public int _soldier4;
    [RecordFieldKey("value4")] public int _value4;
    [RecordFieldKey("soldier5")] public int _soldier5;
    [RecordFieldKey("value5")] public int _value5;
    [RecordFieldKey("summonSoldier")] public int _summonSoldier;
    [RecordFieldKey("summonSoldierNum")] public int _summonSoldierNum;
    [RecordFieldKey("formation")] public int _formation;
    [RecordFieldKey("patchId")] public int _patchId;
    [RecordFieldKey("patchvalue")] public int _patchvalue;
    [RecordFieldKey("sIcon")] public string? _sIcon;
    [RecordFieldKey("bIcon")] public string? _bIcon;
    [RecordFieldKey("picture")] public string? _picture;
    [RecordFieldKey("super")] public bool _issuper;

    /// <summary>Whether the corps screens show a model of this corps.</summary>
    [RecordFieldKey("visible")] public bool enable;

    public BaseCorpsInfo()
    {
    }

    /// <summary>Copies a record for a battle. <see cref="enable"/> stays false in the copy.</summary>
    public BaseCorpsInfo(BaseCorpsInfo info) => CopyValues(info, this);
}
