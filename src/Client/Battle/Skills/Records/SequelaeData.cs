using SafeType;

namespace GameHost;

/// <summary>A lasting effect that ticks on those whom an effect unit has struck.</summary>
public sealed class SequelaeData
{
    [Key("sequelaeid")] public int _sequelaeid; // Sequelae
    [Key("time")] public SafeFloat _time; // seconds
    [Key("offset")] public SafeInt Offset; // whole amount of a tick
    [Key("rate")] public int _rate; // half seconds between ticks
    [Key("percent")] public SafeFloat _percent; // relative amount of a tick
    [Key("additive_s")] public int _additive_s; // stacking
    [Key("additive")] public int _additive;
    [Key("additive_s_num")] public int _additive_s_num; // most stacks
    [Key("sbuffType")] public int _sbuffType; // SBuffType
    [Key("sbuffLev")] public int _sbuffLev; // SBuffLev
    [Key("sbuffCategory")] public int _sbuffCategory; // SBuffSbuffCategory
    [Key("immuneBufInfo")] public string? _immuneBufInfo; // immunities it gives
    [Key("effectStr")] public string? _effectStr; // effect object while it lasts
    [Key("effectPath")] public string? _effectPath;
    [Key("effectBind")] public int _effectBind; // ROLE_EFFECT_BIND
    [Key("identifiers")] public int _identifiers; // marker it gives, Identifiers
    [Key("customization")] public int _customization;
    [Key("targetArmyType")] public int _targetArmyType; // Army_Type, one bit each
    [Key("soundStr")] public string? _soundStr;
    [Key("sequelaeConditionId")] public int _sequelaeConditionId; // SequelaeCondition
    [Key("cOffset")] public SafeFloat _cOffset;
    [Key("cPercent")] public SafeFloat _cPercent; // the condition holds below this share of HP
    [Key("cAddOffset")] public SafeFloat _cAddOffset;
    [Key("cAddPerpcent")] public SafeFloat _cAddPerpcent; // what it then adds, in percent
    [Key("needAttribute")] public int _needAttribute; // SAttribute that the target must have
}
