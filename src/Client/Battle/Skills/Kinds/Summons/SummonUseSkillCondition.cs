namespace GameHost;

/// <summary>When a summoned object casts its skill.</summary>
public enum SummonUseSkillCondition
{
    ENothing = 0,
    ETargetDead = 1,
    ETargetDeadBySid = 2,
    ETargetDeadBySidBySender = 3,
    ELoopOnLiftTime = 4,
    EScopeHaveLeader = 5,
    ELoopOnLiftTimeUseOnAwake = 6,
}
