using SafeType;

namespace GameHost;

/// <summary>An active skill: its conditions, timing and animation, and the effect units that it delivers.</summary>
public sealed class BattleSequenceSkillInfo
{
    private static readonly BattleSequenceSkillInfo Blank = new();

    [RecordFieldKey("sid")] public int _sid;
    [RecordFieldKey("utype")] public int _utype; // SkillsType
    [RecordFieldKey("utypeMini")] public int _utypeMini; // SkillsTypeMini
    public string? _name; // in the player's language, from the scripts
    [RecordFieldKey("des")] public string? _des;
    [RecordFieldKey("effectModeHero")] public string? _effectModeHero;
    [RecordFieldKey("effectPathHero")] public string? _effectPathHero;
    [RecordFieldKey("cartoonType")] public int _cartoonType;
    [RecordFieldKey("effectMode")] public string? _effectMode;
    [RecordFieldKey("effectPath")] public string? _effectPath;
    [RecordFieldKey("cd")] public SafeInt CD; // cooldown; for the common attack, the attack speed
    [RecordFieldKey("cdtype")] public int _cdtype; // SkillsCDConfig
    [RecordFieldKey("cost")] public int _cost;
    [RecordFieldKey("intervalTime")] public float _intervalTime;
    public List<float>? _intervalTimeList;
    public List<ActionTableInfo>? _intervalActionList;
    [RecordFieldKey("assaultTimes")] public int _assaultTimes;
    [RecordFieldKey("assaultDistance")] public float _assaultDistance;
    [RecordFieldKey("collisionRadius")] public float _collisionRadius;
    [RecordFieldKey("sustainTime")] public float _sustainTime; // seconds
    [RecordFieldKey("sequenceCount")] public int _sequenceCount;
    [RecordFieldKey("nocuity")] public int _nocuity; // Nocuity
    [RecordFieldKey("radius")] public SafeFloat _radius; // range
    [RecordFieldKey("rect")] public int _rect; // a rectangle, encoded as in BattleSkillInfo
    [RecordFieldKey("collectionAnchors")] public int _collectionAnchors; // CollectionAnchors
    [RecordFieldKey("actionName")] public string? _actionName;
    [RecordFieldKey("delay_takehand")] public float _delay_takehand;
    [RecordFieldKey("delay_logic")] public float _delay_logic;
    [RecordFieldKey("actionTime_1")] public float _actionTime_1;
    [RecordFieldKey("actionTime_2")] public float _actionTime_2;
    [RecordFieldKey("actionTime_3")] public float _actionTime_3;
    [RecordFieldKey("shake")] public float _shake; // of the camera
    [RecordFieldKey("shakeAngle")] public float _shakeAngle;
    [RecordFieldKey("delay_shakeTime")] public float _delay_shakeTime;
    [RecordFieldKey("isShowName")] public int _isShowName;
    [RecordFieldKey("isShowNum")] public int _isShowNum;
    [RecordFieldKey("isShowHpBar")] public int _isShowHpBar;
    [RecordFieldKey("isShowCommonSkillEffect")] public int _isShowCommonSkillEffect;
    [RecordFieldKey("isBehined")] public int _isBehined;
    [RecordFieldKey("breakIn")] public int _breakIn; // can be interrupted
    [RecordFieldKey("skillPriority")] public int _skillPriority;
    [RecordFieldKey("preEndModeIndex")] public int _preEndModeIndex;
    [RecordFieldKey("isShowWarnEffect")] public int _isShowWarnEffect;
    [RecordFieldKey("warnEffectRadius")] public float _warnEffectRadius;
    [RecordFieldKey("warnEffectRect")] public int _warnEffectRect;
    [RecordFieldKey("warnEffectAngle")] public float _warnEffectAngle;
    [RecordFieldKey("warnEffectName")] public string? _warnEffectName;
    [RecordFieldKey("warnEffectTime")] public float _warnEffectTime;
    [RecordFieldKey("strikeBackPercent")] public int _strikeBackPercent;
    [RecordFieldKey("summonCount")] public int _summonCount;
    [RecordFieldKey("destinationCount")] public int _destinationCount;
    [RecordFieldKey("sEffectTime")] public int _sEffectTime;
    [RecordFieldKey("conjureRidus")] public float _conjureRidus;
    [RecordFieldKey("destinationType")] public int _destinationType;
    [RecordFieldKey("moveType")] public int _moveType; // MoveType
    [RecordFieldKey("conditionType")] public int _conditionType; // condition that makes the skill ready, ConditionType
    [RecordFieldKey("atkFrequency")] public int _atkFrequency; // attacks needed
    [RecordFieldKey("defFrequency")] public int _defFrequency; // hits taken needed
    [RecordFieldKey("hpChange")] public int _hpChange;
    [RecordFieldKey("probabilityChange")] public int _probabilityChange;
    [RecordFieldKey("skillFrequency")] public int _skillFrequency;
    [RecordFieldKey("skillCount")] public int _skillCount;
    [RecordFieldKey("immuneBufInfo")] public string? _immuneBufInfo; // immunities during the skill
    [RecordFieldKey("immuneBufInfoAction")] public int _immuneBufInfoAction;
    [RecordFieldKey("battleSkillInfoBy")] public int _nBattleSkillInfoBy; // effect unit delivered first, to the caster
    public List<BattleSkillInfo>? _battleSkillInfoVec; // in the order of their delivery
    public List<int>? _battleSkillInfoExtVec; // ids of addition skills
    public List<int>? _battlePassivenessVec; // ids of the passive skills that affect the effect units
    [RecordFieldKey("skills_auto_location")] public int _skills_auto_location;
    [RecordFieldKey("useTimes")] public int _useTimes;
    [RecordFieldKey("assignmented_by_fighting")] public int _assignmented_by_fighting;
    [RecordFieldKey("resertCdByKillCount")] public int _resertCdByKillCount; // kills that reset the cooldown
    [RecordFieldKey("hitRateCorrect")] public float _hitRateCorrect;
    [RecordFieldKey("quadrantSequence")] public int _quadrantSequence;
    [RecordFieldKey("quadrantRadius")] public float _quadrantRadius;
    [NeverCloneField] public int _lev;
    [RecordFieldKey("levAnalysis")] public string? _levAnalysis; // level-up text, applied per level
    [NeverCloneField] public SafeInt IntensifyLev;
    [NeverCloneField] public SafeInt EvolutionLev;
    [RecordFieldKey("intensifyLevAnalysis")] public string? _intensifyLevAnalysis; // level-up text, applied per break
    [RecordFieldKey("starLevAnalysis")] public string? _starLevAnalysis; // level-up text, applied per star
    [RecordFieldKey("desAnalysis")] public string? _desAnalysis; // level-up entries that locate the numbers in the description
    [RecordFieldKey("symbolType")] public int _symbolType;
    public bool _enable = true;
    public bool _breakIn_logic;
    [RecordFieldKey("selectType")] public int _selectType; // SelectType
    [RecordFieldKey("linkChange")] public float _linkChange;
    [RecordFieldKey("isBindingCamera")] public int _isBindingCamera;
    [RecordFieldKey("summonHpRate")] public SafeFloat _summonHpRate;
    [RecordFieldKey("summonAtkRate")] public SafeFloat _summonAtkRate;

    public float GetRadius() => _radius;

    public void SetRadius(float radius) => _radius = radius;

    /// <summary>Copies all data of another skill, except its effect units and its level, breaks and star.</summary>
    internal void CopyFrom(BattleSequenceSkillInfo source)
    {
        SkillRecordCloner<BattleSequenceSkillInfo>.CopyValues(source, this);
        _intervalTimeList = SkillRecordListCloner.Copy(source._intervalTimeList, _intervalTimeList);
        _intervalActionList = SkillRecordListCloner.Copy(source._intervalActionList, _intervalActionList);
        _battlePassivenessVec = SkillRecordListCloner.Copy(source._battlePassivenessVec, _battlePassivenessVec);
        _battleSkillInfoExtVec = SkillRecordListCloner.Copy(source._battleSkillInfoExtVec, _battleSkillInfoExtVec);
    }

    /// <summary>Resets all fields except the skill's level, breaks and star, so that the record can be reused.</summary>
    internal void ResetExceptLevels()
    {
        ClearLists();
        CopyFrom(Blank);
    }

    internal void ClearLists()
    {
        _intervalTimeList = null;
        _intervalActionList = null;
        _battlePassivenessVec = null;
        (_battleSkillInfoExtVec, _battleSkillInfoVec) = (null, null);
    }

    /// <summary>
    /// Copies the skill's hit rate correction to its effect units, their summoned objects, and the effect units that these deliver. With
    /// <paramref name="withPassives"/>, the latter also get the skill's list of passives. Does nothing if the correction is 0.
    /// </summary>
    internal void PropagateHitRate(bool withPassives)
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
                    delivered._passivenessList = SkillRecordListCloner.Copy(_battlePassivenessVec, delivered._passivenessList);
            }
        }
    }
}
