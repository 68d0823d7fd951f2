namespace GameHost;

/// <summary>A soldier's posture. The values are those of the animator's parameter "state".</summary>
public enum ROLE_STATE
{
    Idle = 0,
    Walk = 1,
    Run = 2,
    FightIdle = 11,
    Show = 12,
    Dead = 13,
    Victory = 14,
    Fail = 15,
    Born = 16,
    Roars = 17,
    Deaded = 18,
    Knee = 19,
}
