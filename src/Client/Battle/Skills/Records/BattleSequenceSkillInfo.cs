using SafeType;

namespace GameHost;

/// <summary>An active skill: its conditions, timing and animation, and the effect units that it delivers.</summary>
public sealed class BattleSequenceSkillInfo
{
    private static readonly BattleSequenceSkillInfo Blank = new();

    [SourceKey("sid")] public int _sid;
    [SourceKey("utype")] public int _utype; // SkillsType
    [SourceKey("utypeMini")] public int _utypeMini; // SkillsTypeMini
    public string? _name; // in the player's language, from the scripts
    [SourceKey("des")] public string? _des;
    [SourceKey("effectModeHero")] public string? _effectModeHero;
    [SourceKey("effectPathHero")] public string? _effectPathHero;
    [SourceKey("cartoonType")] public int _cartoonType;
    [SourceKey("effectMode")] public string? _effectMode;
    [SourceKey("effectPath")] public string? _effectPath;
    [SourceKey("cd")] public SafeInt CD; // cooldown; for the common attack, the attack speed
    [SourceKey("cdtype")] public int _cdtype; // SkillsCDConfig
    [SourceKey("cost")] public int _cost;
    [SourceKey("intervalTime")] public float _intervalTime;
    public List<float>? _intervalTimeList;
    public List<ActionTableInfo>? _intervalActionList;
    [SourceKey("assaultTimes")] public int _assaultTimes;
    [SourceKey("assaultDistance")] public float _assaultDistance;
    [SourceKey("collisionRadius")] public float _collisionRadius;
    [SourceKey("sustainTime")] public float _sustainTime; // seconds
    [SourceKey("sequenceCount")] public int _sequenceCount;
    [SourceKey("nocuity")] public int _nocuity; // Nocuity
    [SourceKey("radius")] public SafeFloat _radius; // range
    [SourceKey("rect")] public int _rect; // a box, encoded as in BattleSkillInfo
    [SourceKey("collectionAnchors")] public int _collectionAnchors; // CollectionAnchors
    [SourceKey("actionName")] public string? _actionName;
    [SourceKey("delay_takehand")] public float _delay_takehand;
    [SourceKey("delay_logic")] public float _delay_logic;
    [SourceKey("actionTime_1")] public float _actionTime_1;
    [SourceKey("actionTime_2")] public float _actionTime_2;
    [SourceKey("actionTime_3")] public float _actionTime_3;
    [SourceKey("shake")] public float _shake; // of the camera
    [SourceKey("shakeAngle")] public float _shakeAngle;
    [SourceKey("delay_shakeTime")] public float _delay_shakeTime;
    [SourceKey("isShowName")] public int _isShowName;
    [SourceKey("isShowNum")] public int _isShowNum;
    [SourceKey("isShowHpBar")] public int _isShowHpBar;
    [SourceKey("isShowCommonSkillEffect")] public int _isShowCommonSkillEffect;
    [SourceKey("isBehined")] public int _isBehined;
    [SourceKey("breakIn")] public int _breakIn; // can be interrupted
    [SourceKey("skillPriority")] public int _skillPriority;
    [SourceKey("preEndModeIndex")] public int _preEndModeIndex;
    [SourceKey("isShowWarnEffect")] public int _isShowWarnEffect;
    [SourceKey("warnEffectRadius")] public float _warnEffectRadius;
    [SourceKey("warnEffectRect")] public int _warnEffectRect;
    [SourceKey("warnEffectAngle")] public float _warnEffectAngle;
    [SourceKey("warnEffectName")] public string? _warnEffectName;
    [SourceKey("warnEffectTime")] public float _warnEffectTime;
    [SourceKey("strikeBackPercent")] public int _strikeBackPercent;
    [SourceKey("summonCount")] public int _summonCount;
    [SourceKey("destinationCount")] public int _destinationCount;
    [SourceKey("sEffectTime")] public int _sEffectTime;
    [SourceKey("conjureRidus")] public float _conjureRidus;
    [SourceKey("destinationType")] public int _destinationType;
    [SourceKey("moveType")] public int _moveType; // MoveType
    [SourceKey("conditionType")] public int _conditionType; // condition that makes the skill ready, ConditionType
    [SourceKey("atkFrequency")] public int _atkFrequency; // attacks needed
    [SourceKey("defFrequency")] public int _defFrequency; // hits taken needed
    [SourceKey("hpChange")] public int _hpChange;
    [SourceKey("probabilityChange")] public int _probabilityChange;
    [SourceKey("skillFrequency")] public int _skillFrequency;
    [SourceKey("skillCount")] public int _skillCount;
    [SourceKey("immuneBufInfo")] public string? _immuneBufInfo; // immunities during the skill
    [SourceKey("immuneBufInfoAction")] public int _immuneBufInfoAction;
    [SourceKey("battleSkillInfoBy")] public int _nBattleSkillInfoBy; // effect unit delivered first, to the caster
    public List<BattleSkillInfo>? _battleSkillInfoVec; // in the order of their delivery
    public List<int>? _battleSkillInfoExtVec; // ids of addition skills
    public List<int>? _battlePassivenessVec; // ids of the passive skills that affect the effect units
    [SourceKey("skills_auto_location")] public int _skills_auto_location;
    [SourceKey("useTimes")] public int _useTimes;
    [SourceKey("assignmented_by_fighting")] public int _assignmented_by_fighting;
    [SourceKey("resertCdByKillCount")] public int _resertCdByKillCount; // kills that reset the cooldown
    [SourceKey("hitRateCorrect")] public float _hitRateCorrect;
    [SourceKey("quadrantSequence")] public int _quadrantSequence;
    [SourceKey("quadrantRadius")] public float _quadrantRadius;
    [NeverCloneField] public int _lev;
    [SourceKey("levAnalysis")] public string? _levAnalysis; // level-up text, applied per level
    [NeverCloneField] public SafeInt IntensifyLev;
    [NeverCloneField] public SafeInt EvolutionLev;
    [SourceKey("intensifyLevAnalysis")] public string? _intensifyLevAnalysis; // level-up text, applied per break
    [SourceKey("starLevAnalysis")] public string? _starLevAnalysis; // level-up text, applied per star
    [SourceKey("desAnalysis")] public string? _desAnalysis; // level-up entries that locate the numbers in the description
    [SourceKey("symbolType")] public int _symbolType;
    public bool _enable = true;
    public bool _breakIn_logic;
    [SourceKey("selectType")] public int _selectType; // SelectType
    [SourceKey("linkChange")] public float _linkChange;
    [SourceKey("isBindingCamera")] public int _isBindingCamera;
    [SourceKey("summonHpRate")] public SafeFloat _summonHpRate;
    [SourceKey("summonAtkRate")] public SafeFloat _summonAtkRate;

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
        (_intervalTimeList, _intervalActionList, _battlePassivenessVec) = (null, null, null);
        (_battleSkillInfoExtVec, _battleSkillInfoVec) = (null, null);
    }

    /// <summary>
    /// Copies the skill's hit rate correction, unless it is 0, to its effect units, their summoned objects, and the effect units that these
    /// deliver. With <paramref name="withPassives"/>, the latter also get the skill's list of passives.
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
