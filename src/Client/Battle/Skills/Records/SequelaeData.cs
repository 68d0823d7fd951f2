using SafeType;

namespace GameHost;

/// <summary>A periodic effect that an effect unit leaves on its targets.</summary>
public sealed class SequelaeData
{
    [SourceKey("sequelaeid")] public int _sequelaeid; // Sequelae
    [SourceKey("time")] public SafeFloat _time; // seconds
    [SourceKey("offset")] public SafeInt Offset; // absolute amount per tick
    [SourceKey("rate")] public int _rate; // half seconds between ticks
    [SourceKey("percent")] public SafeFloat _percent; // relative amount per tick
    [SourceKey("additive_s")] public int _additive_s; // stacking
    [SourceKey("additive")] public int _additive;
    [SourceKey("additive_s_num")] public int _additive_s_num; // maximum number of stacks
    [SourceKey("sbuffType")] public int _sbuffType; // SBuffType
    [SourceKey("sbuffLev")] public int _sbuffLev; // SBuffLev
    [SourceKey("sbuffCategory")] public int _sbuffCategory; // SBuffSbuffCategory
    [SourceKey("immuneBufInfo")] public string? _immuneBufInfo; // immunities given to the target
    [SourceKey("effectStr")] public string? _effectStr; // effect object shown meanwhile
    [SourceKey("effectPath")] public string? _effectPath;
    [SourceKey("effectBind")] public int _effectBind; // ROLE_EFFECT_BIND
    [SourceKey("identifiers")] public int _identifiers; // marker given to the target, Identifiers
    [SourceKey("customization")] public int _customization;
    [SourceKey("targetArmyType")] public int _targetArmyType; // bit mask of Army_Type
    [SourceKey("soundStr")] public string? _soundStr;
    [SourceKey("sequelaeConditionId")] public int _sequelaeConditionId; // SequelaeCondition
    [SourceKey("cOffset")] public SafeFloat _cOffset;
    [SourceKey("cPercent")] public SafeFloat _cPercent; // the condition holds below this percentage of HP
    [SourceKey("cAddOffset")] public SafeFloat _cAddOffset;
    [SourceKey("cAddPerpcent")] public SafeFloat _cAddPerpcent; // percentage added while the condition holds
    [SourceKey("needAttribute")] public int _needAttribute; // SAttribute that the target must have
}
