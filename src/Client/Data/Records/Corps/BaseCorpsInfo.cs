namespace GameHost;

/// <summary>Configuration of a corps. Records are shared: copy one before changing it for a battle.</summary>
public sealed class BaseCorpsInfo
{
    private static readonly Action<BaseCorpsInfo, BaseCorpsInfo> CopyValues =
        RecordCopierCompiler.CreateCopier<BaseCorpsInfo>(field => field.Name != nameof(enable));

    [SourceKey("id")] public int _bid;
    [SourceKey("name")] public string? _name;
    [SourceKey("des")] public string? _des;
    [SourceKey("lev")] public int _lev;
    [SourceKey("star")] public int _star;
    public int _quality;
    [SourceKey("race")] public int _race;

    /// <summary>Army kind.</summary>
    [SourceKey("type")] public int _type;

    [SourceKey("soldier1")] public int _soldier1;
    [SourceKey("value1")] public int _value1;
    [SourceKey("soldier2")] public int _soldier2;
    [SourceKey("value2")] public int _value2;
    [SourceKey("soldier3")] public int _soldier3;
    [SourceKey("value3")] public int _value3;
    [SourceKey("soldier4")] public int _soldier4;
    [SourceKey("value4")] public int _value4;
    [SourceKey("soldier5")] public int _soldier5;
    [SourceKey("value5")] public int _value5;
    [SourceKey("summonSoldier")] public int _summonSoldier;
    [SourceKey("summonSoldierNum")] public int _summonSoldierNum;
    [SourceKey("formation")] public int _formation;
    [SourceKey("patchId")] public int _patchId;
    [SourceKey("patchvalue")] public int _patchvalue;
    [SourceKey("sIcon")] public string? _sIcon;
    [SourceKey("bIcon")] public string? _bIcon;
    [SourceKey("picture")] public string? _picture;
    [SourceKey("super")] public bool _issuper;

    /// <summary>Whether the corps screens show a model of this corps.</summary>
    [SourceKey("visible")] public bool enable;

    public BaseCorpsInfo()
    {
    }

    /// <summary>Copies a record for a battle. <see cref="enable"/> stays false in the copy.</summary>
    public BaseCorpsInfo(BaseCorpsInfo info) => CopyValues(info, this);
}
