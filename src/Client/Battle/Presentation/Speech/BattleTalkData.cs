namespace GameHost;

/// <summary>What makes a soldier speak, and what a line's "param" means then.</summary>
public enum ETalkCondition
{
    /// <summary>The fight has lasted its "showTime"; the seconds after which a line that loops comes again.</summary>
    ETime = 0,

    /// <summary>His health has fallen to so many percent.</summary>
    EUnitHpRatio = 1,

    /// <summary>A camp has lost a troop and has so many left.</summary>
    ERemainingTroops = 2,

    /// <summary>He has killed so many.</summary>
    EKillUnit = 3,

    /// <summary>Anybody uses one of the skills in the line's list.</summary>
    EUnitUseSkill = 4,

    /// <summary>He has finished off a troop; so many such deeds pass in silence first.</summary>
    EKillTroop = 5,
}

/// <summary>A line that somebody says in a battle. Times are seconds.</summary>
public sealed record BattleTalkData
{
    [SourceKey("talkID")] public int _talkID;

    /// <summary>The model of who says it.</summary>
    [SourceKey("soldierID")] public int _talkSoliderID;

    [SourceKey("camp")] public int _camp;
    [SourceKey("loop")] public int _loop;

    /// <summary>The list that says what is called out with which skill.</summary>
    [SourceKey("soliderTalkid")] public int _soliderTalkid;

    [SourceKey("skillID")] public int _skillID;
    [SourceKey("showTime")] public float _showTime;
    [SourceKey("talkDuration")] public float _talkDuration;
    [SourceKey("param")] public float _param;
    [SourceKey("delayTime")] public float _delayTime;
    [SourceKey("talkeText")] public string? _talkeText;

    /// <summary>An <see cref="ETalkCondition"/>.</summary>
    [SourceKey("condition")] public int _condition;
}
