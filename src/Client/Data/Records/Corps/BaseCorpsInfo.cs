namespace GameHost;

/// <summary>What all corps of one kind have in common. Shared by all who look it up: copy it before changing it for a battle.</summary>
public sealed class BaseCorpsInfo
{
    private static readonly Action<BaseCorpsInfo, BaseCorpsInfo> CopyValues =
        FieldCopy.Of<BaseCorpsInfo>(field => field.Name != nameof(enable));

    [Key("id")] public int _bid;
    [Key("name")] public string? _name;
    [Key("des")] public string? _des;
    [Key("lev")] public int _lev;
    [Key("star")] public int _star;
    public int _quality;
    [Key("race")] public int _race;

    /// <summary>Army type.</summary>
    [Key("type")] public int _type;

    [Key("soldier1")] public int _soldier1;
    [Key("value1")] public int _value1;
    [Key("soldier2")] public int _soldier2;
    [Key("value2")] public int _value2;
    [Key("soldier3")] public int _soldier3;
    [Key("value3")] public int _value3;
    [Key("soldier4")] public int _soldier4;
    [Key("value4")] public int _value4;
    [Key("soldier5")] public int _soldier5;
    [Key("value5")] public int _value5;
    [Key("summonSoldier")] public int _summonSoldier;
    [Key("summonSoldierNum")] public int _summonSoldierNum;
    [Key("formation")] public int _formation;
    [Key("patchId")] public int _patchId;
    [Key("patchvalue")] public int _patchvalue;
    [Key("sIcon")] public string? _sIcon;
    [Key("bIcon")] public string? _bIcon;
    [Key("picture")] public string? _picture;
    [Key("super")] public bool _issuper;

    /// <summary>Shown among the corps to look at.</summary>
    [Key("visible")] public bool enable;

    public BaseCorpsInfo()
    {
    }

    /// <summary>For a battle; a copy is not among the corps to look at.</summary>
    public BaseCorpsInfo(BaseCorpsInfo info) => CopyValues(info, this);
}
