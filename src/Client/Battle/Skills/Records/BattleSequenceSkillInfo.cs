using SafeType;

namespace GameHost;

/// <summary>A skill that can be cast: when, how, and which effect units it delivers.</summary>
public sealed class BattleSequenceSkillInfo
{
    private static readonly BattleSequenceSkillInfo Blank = new();

    [Key("sid")] public int _sid;
    [Key("utype")] public int _utype; // SkillsType
    [Key("utypeMini")] public int _utypeMini; // SkillsTypeMini
    public string? _name; // in the player's language, from the scripts
    [Key("des")] public string? _des;
    [Key("effectModeHero")] public string? _effectModeHero;
    [Key("effectPathHero")] public string? _effectPathHero;
    [Key("cartoonType")] public int _cartoonType;
    [Key("effectMode")] public string? _effectMode;
    [Key("effectPath")] public string? _effectPath;
    [Key("cd")] public SafeInt CD; // cooldown; for the common attack its speed offset
    [Key("cdtype")] public int _cdtype; // SkillsCDConfig
    [Key("cost")] public int _cost;
    [Key("intervalTime")] public float _intervalTime;
    public List<float>? _intervalTimeList;
    public List<ActionTableInfo>? _intervalActionList;
    [Key("assaultTimes")] public int _assaultTimes;
    [Key("assaultDistance")] public float _assaultDistance;
    [Key("collisionRadius")] public float _collisionRadius;
    [Key("sustainTime")] public float _sustainTime; // seconds
    [Key("sequenceCount")] public int _sequenceCount;
    [Key("nocuity")] public int _nocuity; // Nocuity
    [Key("radius")] public SafeFloat _radius; // reach
    [Key("rect")] public int _rect; // a box, as in the effect unit
    [Key("collectionAnchors")] public int _collectionAnchors; // CollectionAnchors
    [Key("actionName")] public string? _actionName;
    [Key("delay_takehand")] public float _delay_takehand;
    [Key("delay_logic")] public float _delay_logic;
    [Key("actionTime_1")] public float _actionTime_1;
    [Key("actionTime_2")] public float _actionTime_2;
    [Key("actionTime_3")] public float _actionTime_3;
    [Key("shake")] public float _shake; // of the camera
    [Key("shakeAngle")] public float _shakeAngle;
    [Key("delay_shakeTime")] public float _delay_shakeTime;
    [Key("isShowName")] public int _isShowName;
    [Key("isShowNum")] public int _isShowNum;
    [Key("isShowHpBar")] public int _isShowHpBar;
    [Key("isShowCommonSkillEffect")] public int _isShowCommonSkillEffect;
    [Key("isBehined")] public int _isBehined;
    [Key("breakIn")] public int _breakIn; // can be interrupted
    [Key("skillPriority")] public int _skillPriority;
    [Key("preEndModeIndex")] public int _preEndModeIndex;
    [Key("isShowWarnEffect")] public int _isShowWarnEffect;
    [Key("warnEffectRadius")] public float _warnEffectRadius;
    [Key("warnEffectRect")] public int _warnEffectRect;
    [Key("warnEffectAngle")] public float _warnEffectAngle;
    [Key("warnEffectName")] public string? _warnEffectName;
    [Key("warnEffectTime")] public float _warnEffectTime;
    [Key("strikeBackPercent")] public int _strikeBackPercent;
    [Key("summonCount")] public int _summonCount;
    [Key("destinationCount")] public int _destinationCount;
    [Key("sEffectTime")] public int _sEffectTime;
    [Key("conjureRidus")] public float _conjureRidus;
    [Key("destinationType")] public int _destinationType;
    [Key("moveType")] public int _moveType; // MoveType
    [Key("conditionType")] public int _conditionType; // what makes the skill ready, ConditionType
    [Key("atkFrequency")] public int _atkFrequency; // attacks needed
    [Key("defFrequency")] public int _defFrequency; // hits taken needed
    [Key("hpChange")] public int _hpChange;
    [Key("probabilityChange")] public int _probabilityChange;
    [Key("skillFrequency")] public int _skillFrequency;
    [Key("skillCount")] public int _skillCount;
    [Key("immuneBufInfo")] public string? _immuneBufInfo; // immunities during the skill
    [Key("immuneBufInfoAction")] public int _immuneBufInfoAction;
    [Key("battleSkillInfoBy")] public int _nBattleSkillInfoBy; // effect unit that comes first, on the caster
    public List<BattleSkillInfo>? _battleSkillInfoVec; // the effect units, in the order in which they are delivered
    public List<int>? _battleSkillInfoExtVec; // addition skills
    public List<int>? _battlePassivenessVec; // passive results bound to the effect units
    [Key("skills_auto_location")] public int _skills_auto_location;
    [Key("useTimes")] public int _useTimes;
    [Key("assignmented_by_fighting")] public int _assignmented_by_fighting;
    [Key("resertCdByKillCount")] public int _resertCdByKillCount; // kills that make it ready again
    [Key("hitRateCorrect")] public float _hitRateCorrect;
    [Key("quadrantSequence")] public int _quadrantSequence;
    [Key("quadrantRadius")] public float _quadrantRadius;
    [Own] public int _lev;
    [Key("levAnalysis")] public string? _levAnalysis; // what a level adds
    [Own] public SafeInt IntensifyLev;
    [Own] public SafeInt EvolutionLev;
    [Key("intensifyLevAnalysis")] public string? _intensifyLevAnalysis; // what a break adds
    [Key("starLevAnalysis")] public string? _starLevAnalysis; // what a star adds
    [Key("desAnalysis")] public string? _desAnalysis; // the numbers of the description
    [Key("symbolType")] public int _symbolType;
    public bool _enable = true;
    public bool _breakIn_logic;
    [Key("selectType")] public int _selectType; // SelectType
    [Key("linkChange")] public float _linkChange;
    [Key("isBindingCamera")] public int _isBindingCamera;
    [Key("summonHpRate")] public SafeFloat _summonHpRate;
    [Key("summonAtkRate")] public SafeFloat _summonAtkRate;

    public float GetRadius() => _radius;

    public void SetRadius(float radius) => _radius = radius;

    /// <summary>Takes over everything but the effect units and the levels, which belong to the owner.</summary>
    internal void CopyFrom(BattleSequenceSkillInfo source)
    {
        SkillRecord<BattleSequenceSkillInfo>.CopyValues(source, this);
        _intervalTimeList = SkillLists.Copy(source._intervalTimeList, _intervalTimeList);
        _intervalActionList = SkillLists.Copy(source._intervalActionList, _intervalActionList);
        _battlePassivenessVec = SkillLists.Copy(source._battlePassivenessVec, _battlePassivenessVec);
        _battleSkillInfoExtVec = SkillLists.Copy(source._battleSkillInfoExtVec, _battleSkillInfoExtVec);
    }

    /// <summary>Forgets all but the levels.</summary>
    internal void MakeBlank()
    {
        ClearLists();
        CopyFrom(Blank);
    }

    internal void ClearLists()
    {
        (_intervalTimeList, _intervalActionList, _battlePassivenessVec) = (null, null, null);
        (_battleSkillInfoExtVec, _battleSkillInfoVec) = (null, null);
    }

    /// <summary>Gives the skill's correction of the hit rate, if it has one, to all that it delivers and summons.</summary>
    internal void PassOnHitRate(bool withPassives)
    {
        if (_hitRateCorrect == 0f || _battleSkillInfoVec is null)
            return;
        foreach (var unit in _battleSkillInfoVec)
        {
            unit._hitRateCorrect = _hitRateCorrect;
            foreach (var summoned in unit._summonedObjectData ?? [])
            {
                summoned._missCorrect = _hitRateCorrect;
                if (summoned._battleSkillInfo is not { } delivered)
                    continue;
                delivered._hitRateCorrect = _hitRateCorrect;
                if (withPassives)
                    delivered._passivenessList = SkillLists.Copy(_battlePassivenessVec, delivered._passivenessList);
            }
        }
    }
}
