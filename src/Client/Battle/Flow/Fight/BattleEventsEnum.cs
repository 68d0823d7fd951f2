namespace GameHost;

public enum BattleEventsEnum
{
    /// <summary>The health of a soldier has changed. Argument: the soldier.</summary>
    EUnitHpChange = 1,

    /// <summary>A troop was wiped out. Argument: the number of troops that its camp has left.</summary>
    ETroopDead = 2,

    /// <summary>A soldier has killed another. Argument: the killer.</summary>
    EKillUnit = 3,

    /// <summary>A soldier uses a skill. Arguments: the soldier and the skill's id.</summary>
    EUnitUseSkill = 4,

    /// <summary>A soldier has killed the last member of a troop. Argument: the killer.</summary>
    EKillTroop = 5,

    ESkillDamageCallback = 6,
    EDestroySelf = 7,
}
