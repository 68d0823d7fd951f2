namespace GameHost;

/// <summary>What all corps of one kind have in common. Shared by all who look it up: copy it before changing it for a battle.</summary>
public sealed class BaseCorpsInfo
{
    private static readonly Action<BaseCorpsInfo, BaseCorpsInfo> CopyValues =
        FieldCopier.CreateCopier<BaseCorpsInfo>(field => field.Name != nameof(enable));

    [SourceKey("id")] public int _bid;
    [SourceKey("name")] public string? _name;
    [SourceKey("des")] public string? _des;
    [SourceKey("lev")] public int _lev;
    [SourceKey("star")] public int _star;
    public int _quality;
    [SourceKey("race")] public int _race;

    /// <summary>Army type.</summary>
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

    /// <summary>Shown among the corps to look at.</summary>
    [SourceKey("visible")] public bool enable;

    public BaseCorpsInfo()
    {
    }

    /// <summary>For a battle; a copy is not among the corps to look at.</summary>
    public BaseCorpsInfo(BaseCorpsInfo info) => CopyValues(info, this);
}
