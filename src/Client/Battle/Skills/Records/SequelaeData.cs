using SafeType;

namespace GameHost;

/// <summary>A periodic effect that an effect unit leaves on its targets.</summary>
public sealed class SequelaeData
{
    [RecordFieldKey("sequelaeid")] public int _sequelaeid; // Sequelae
    [RecordFieldKey("time")] public SafeFloat _time; // seconds
    [RecordFieldKey("offset")] public SafeInt Offset; // absolute amount per tick
    [RecordFieldKey("rate")] public int _rate; // half seconds between ticks
    [RecordFieldKey("percent")] public SafeFloat _percent; // relative amount per tick
    [RecordFieldKey("additive_s")] public int _additive_s; // stacking
    [RecordFieldKey("additive")] public int _additive;
    [RecordFieldKey("additive_s_num")] public int _additive_s_num; // maximum number of stacks
    [RecordFieldKey("sbuffType")] public int _sbuffType; // SBuffType
    [RecordFieldKey("sbuffLev")] public int _sbuffLev; // SBuffLev
    [RecordFieldKey("sbuffCategory")] public int _sbuffCategory; // SBuffSbuffCategory
    [RecordFieldKey("immuneBufInfo")] public string? _immuneBufInfo; // immunities given to the target
    [RecordFieldKey("effectStr")] public string? _effectStr; // effect object shown meanwhile
    [RecordFieldKey("effectPath")] public string? _effectPath;
    [RecordFieldKey("effectBind")] public int _effectBind; // ROLE_EFFECT_BIND
    [RecordFieldKey("identifiers")] public int _identifiers; // marker given to the target, Identifiers
    [RecordFieldKey("customization")] public int _customization;
    [RecordFieldKey("targetArmyType")] public int _targetArmyType; // bit mask of Army_Type
    [RecordFieldKey("soundStr")] public string? _soundStr;
    [RecordFieldKey("sequelaeConditionId")] public int _sequelaeConditionId; // SequelaeCondition
    [RecordFieldKey("cOffset")] public SafeFloat _cOffset;
    [RecordFieldKey("cPercent")] public SafeFloat _cPercent; // the condition holds below this percentage of HP
    [RecordFieldKey("cAddOffset")] public SafeFloat _cAddOffset;
    [RecordFieldKey("cAddPerpcent")] public SafeFloat _cAddPerpcent; // percentage added while the condition holds
    [RecordFieldKey("needAttribute")] public int _needAttribute; // SAttribute that the target must have
}
