namespace GameHost;

public enum CopyNodeType
{
    Monster = 0,
    Item = 1,
    Buff = 2,
    Build_XYC = 3,
    Build_SX = 4,
    Build_SX_Res = 5,
    Build_ZYJZ = 6,
    Build_SN = 7,
    Build_ZYJZ_Res = 8,
    Build_ZZZY = 9,
    Build_SMFT = 10,
    Build_MWJY = 11,
    Build_SMJT = 12,
    Dialog_NPC = 13,
    Dialog_MONSTER = 14,
    Build_TSCSM = 15,
}

public enum TriggerType
{
    Normal = 0,
    GateNext = 1,
    GatePre = 2,
    BuildOccupy = 3,
    MonsterBuild = 4,
    Gift = 5,
    Buff = 6,
    BuildOpenFrame = 7,
    COUNT = 8,
}

public enum ThemeTaskType
{
    Grassland = 1,
    Hill = 2,
    Lava = 3,
    Forest = 4,
}

public enum BaseConditionType
{
    KillMonster = 4,
    NodeMissionEnding = 14,
    Divination = 15,
    FinishBuild = 18,
    FinishJa = 19,
    UnionBoss = 198,
}

public enum Duty_ShowType
{
    main = 0,
    theme = 1,
    normal = 2,
    branch = 3,
    Secret = 4,
    chapter = 5,
    daily = 6,
    hide = 7,
}

public enum TaskState
{
    CanAccept = 0,
    Accepted = 1,
    CanFinish = 2,
    FinishAndReward = 3,
}

public enum ConditionState
{
    UnFinish = 0,
    Finished = 1,
}

/// <summary>The marker above a node that is involved in a duty.</summary>
public enum DutyTipEffect
{
    None = 0,
    QuestionYellow = 1,
    QuestionBlue = 2,
    QuestionGreen = 3,
    QuestionGray = 4,
    ShockYellow = 5,
    ShockBlue = 6,
    ShockGreen = 7,
    ShockGray = 8,
}

/// <summary>State of a beaten monster whose death has not been shown yet.</summary>
public enum KillCacheState
{
    None = 0,
    Show = 1,

    /// <summary>Plays its death as soon as its object exists.</summary>
    Die = 2,
}
