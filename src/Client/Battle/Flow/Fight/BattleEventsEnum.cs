namespace GameHost;

public enum BattleEventsEnum
{
    /// <summary>With the soldier.</summary>
    EUnitHpChange = 1,

    /// <summary>With the number of troops that its camp has left.</summary>
    ETroopDead = 2,

    /// <summary>With the soldier who struck another down.</summary>
    EKillUnit = 3,

    /// <summary>With the soldier and the skill.</summary>
    EUnitUseSkill = 4,

    /// <summary>With the soldier who struck a troop's last one down.</summary>
    EKillTroop = 5,

    ESkillDamageCallback = 6,
    EDestroySelf = 7,
}
