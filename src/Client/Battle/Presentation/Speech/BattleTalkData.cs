namespace GameHost;

/// <summary>When a soldier says a line. The line's "param" has a different meaning for each condition.</summary>
public enum ETalkCondition
{
    /// <summary>The fight has lasted for "showTime". Param: seconds until a repeated line is said again.</summary>
    ETime = 0,

    /// <summary>The soldier's health has fallen to this percentage. Param: the percentage.</summary>
    EUnitHpRatio = 1,

    /// <summary>A camp has lost a troop. Param: number of troops that it has left.</summary>
    ERemainingTroops = 2,

    /// <summary>The soldier has killed an enemy. Param: number of its kills.</summary>
    EKillUnit = 3,

    /// <summary>Any soldier uses one of the skills in the line's list.</summary>
    EUnitUseSkill = 4,

    /// <summary>The soldier has killed the last soldier of a troop. Param: number of these kills to ignore first.</summary>
    EKillTroop = 5,
}

/// <summary>A line that a soldier says in a battle. Times are in seconds.</summary>
public sealed record BattleTalkData
{
    [RecordFieldKey("talkID")] public int _talkID;

    /// <summary>Model id of the soldier that says the line.</summary>
    [RecordFieldKey("soldierID")] public int _talkSoliderID;

    [RecordFieldKey("camp")] public int _camp;
    [RecordFieldKey("loop")] public int _loop;

    /// <summary>Id of the list with the lines for skills.</summary>
    [RecordFieldKey("soliderTalkid")] public int _soliderTalkid;

    [RecordFieldKey("skillID")] public int _skillID;
    [RecordFieldKey("showTime")] public float _showTime;
    [RecordFieldKey("talkDuration")] public float _talkDuration;
    [RecordFieldKey("param")] public float _param;
    [RecordFieldKey("delayTime")] public float _delayTime;
    [RecordFieldKey("talkeText")] public string? _talkeText;

    /// <summary>An <see cref="ETalkCondition"/>.</summary>
    [RecordFieldKey("condition")] public int _condition;
}
