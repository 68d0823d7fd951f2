/*
 * Names the moments of delivery by explicit numbers, 0 to 16 without gaps, so reordering the
 * members leaves their values unchanged.
 */
namespace GameHost;

/// <summary>When the follow-up effect units of an effect unit are delivered.</summary>
public enum UidExtType
{
    /// <summary>
    /// The default value of the type, so an unassigned field reads as this case.
    /// </summary>
    UidExtType_Normal = 0,
    UidExtType_Useing = 1,
    UidExtType_End = 2,
    UidExtType_Spawn = 3,
    UidExtType_Leader = 4,
    UidExtType_TargetDead = 5,
    UidExtType_Before = 6,
    UidExtType_HarmCallback = 7,
    UidExtType_AttributeCallbak = 8,
    UidExtType_StrengthenCommonAttack = 9,
    UidExtType_HellCorpsBuff = 10,
    UidExtType_GodBuff = 11,
    UidExtType_SuddenStrikeExt = 12,
    UidExtType_LeaderDead = 13,
    UidExtType_HarmCount = 14,
    UidExtType_HarmComprehend = 15,
    UidExtType_SuddenStrikeLast = 16,
}
