/*
 * Supplies the keys by which the magic step of a hit looks up a camp's damage fractions in
 * BattlePrivilegeBuffManager.
 */
namespace GameHost;

/// <summary>Account privileges that affect battles. Scripts pass them by number.</summary>
public enum BattlePrivilegeBuffType
{
    ENone = 0,
    EArtifactHarmAdd = 501,
    EArtifactStartCD = 502,
    EGodCD = 503,
    /// <summary>
    /// Read for the camp of the unit that is hit and subtracted from its magic damage correction,
    /// whereas EArtifactHarmAdd goes by the casting hero's camp.
    /// </summary>
    EArtifactHarmReduce = 507,
    EGodSkillHarmAdd = 508,
    EHumanCorpsBuff = 509,
    EHellCorpsBuff = 510,
    ESelfMoraleAdd = 512,
    EEnemyMoraleReduce = 513,
    ESuddenStrikeExt = 514,
    EShoot_Restraint_Aggressivity = 521,
    EAggressivity_Restraint_Defensive = 522,
    EDefensive_Restraint_Surprise = 523,
    ESurprise_Restraint_Shoot = 524,
    EAggressivity_BeRestraint_Shoot = 531,
    EDefensive_BeRestraint_Aggressivity = 532,
    ESurprise_BeRestraint_Defensive = 533,
    EShoot_BeRestraint_Surprise = 534,
}
