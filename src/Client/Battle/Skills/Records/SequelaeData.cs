using SafeType;

namespace GameHost;

/// <summary>A lasting effect that ticks on those whom an effect unit has struck.</summary>
public sealed class SequelaeData
{
    [SourceKey("sequelaeid")] public int _sequelaeid; // Sequelae
    [SourceKey("time")] public SafeFloat _time; // seconds
    [SourceKey("offset")] public SafeInt Offset; // whole amount of a tick
    [SourceKey("rate")] public int _rate; // half seconds between ticks
    [SourceKey("percent")] public SafeFloat _percent; // relative amount of a tick
    [SourceKey("additive_s")] public int _additive_s; // stacking
    [SourceKey("additive")] public int _additive;
    [SourceKey("additive_s_num")] public int _additive_s_num; // most stacks
    [SourceKey("sbuffType")] public int _sbuffType; // SBuffType
    [SourceKey("sbuffLev")] public int _sbuffLev; // SBuffLev
    [SourceKey("sbuffCategory")] public int _sbuffCategory; // SBuffSbuffCategory
    [SourceKey("immuneBufInfo")] public string? _immuneBufInfo; // immunities it gives
    [SourceKey("effectStr")] public string? _effectStr; // effect object while it lasts
    [SourceKey("effectPath")] public string? _effectPath;
    [SourceKey("effectBind")] public int _effectBind; // ROLE_EFFECT_BIND
    [SourceKey("identifiers")] public int _identifiers; // marker it gives, Identifiers
    [SourceKey("customization")] public int _customization;
    [SourceKey("targetArmyType")] public int _targetArmyType; // Army_Type, one bit each
    [SourceKey("soundStr")] public string? _soundStr;
    [SourceKey("sequelaeConditionId")] public int _sequelaeConditionId; // SequelaeCondition
    [SourceKey("cOffset")] public SafeFloat _cOffset;
    [SourceKey("cPercent")] public SafeFloat _cPercent; // the condition holds below this share of HP
    [SourceKey("cAddOffset")] public SafeFloat _cAddOffset;
    [SourceKey("cAddPerpcent")] public SafeFloat _cAddPerpcent; // what it then adds, in percent
    [SourceKey("needAttribute")] public int _needAttribute; // SAttribute that the target must have
}
