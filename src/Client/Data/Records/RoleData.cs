/*
 * Holds the player's profile as plain mutable fields, with no logic of its own. RoleDataManager
 * owns one instance, fills it in place from a profile message through the RecordFieldKey names,
 * and later updates single fields as change messages arrive. MaxExp and OldMaxExp have no key,
 * because the manager looks them up from the level instead of reading them from the message.
 */
namespace GameHost;

/// <summary>The player's profile. "Old" fields hold the value before the last change, for screens that show both.</summary>
public sealed class RoleData
{
    [RecordFieldKey("userId")] public int UserId;
    [RecordFieldKey("id")] public int RoleId;
    [RecordFieldKey("exp")] public int Exp;
    [RecordFieldKey("level")] public int Level;

    /// <summary>Experience needed for the next level.</summary>
    public int MaxExp;

    [RecordFieldKey("name")] public string Name = "";
    [RecordFieldKey("icon")] public int Icon;
    [RecordFieldKey("ticket")] public int Ticket;
    [RecordFieldKey("allianceId")] public int AllianceId;
    [RecordFieldKey("arrayIndex")] public int ArrayIndex;
    [RecordFieldKey("bornCountry")] public int BornCountry;
    [RecordFieldKey("vipLv")] public int Vip;
    [RecordFieldKey("vipPoint")] public int VipExp;
    /// <summary>
    /// Shares its key with Vip, so one value in the profile is meant for both fields and the pair
    /// starts out equal. A later change moves the current value here first: from VIP 3, a change to
    /// 4 leaves OldVip 3 and Vip 4.
    /// </summary>
    [RecordFieldKey("vipLv")] public int OldVip;
    [RecordFieldKey("vipPoint")] public int OldVipExp;
    [RecordFieldKey("energy")] public int Energy;
    [RecordFieldKey("energy")] public int OldEnergy;
    [RecordFieldKey("coin")] public long Coin;
    [RecordFieldKey("purpleDiamond")] public long PurpleDiamond;
    [RecordFieldKey("gold")] public long Gold;
    [RecordFieldKey("power")] public int Power;
    /// <summary>
    /// Moves only when a different total arrives, so a repeated total keeps the earlier old value.
    /// </summary>
    [RecordFieldKey("power")] public int OldPower;
    public int Forces;
    [RecordFieldKey("intro")] public string Intro = "";
    [RecordFieldKey("sex")] public int Sex;
    [RecordFieldKey("signInMonth")] public int SignInMonth;
    [RecordFieldKey("x")] public int Pos_x;
    [RecordFieldKey("y")] public int Pos_y;
    [RecordFieldKey("exp")] public int OldExp;
    [RecordFieldKey("level")] public int OldLevel;
    /// <summary>
    /// Set by RoleDataManager along with MaxExp: equal to it after a profile, and the previous
    /// threshold after a level change.
    /// </summary>
    public int OldMaxExp;
    [RecordFieldKey("curHero")] public int CurHero;
    [RecordFieldKey("strong")] public float Strong;
    [RecordFieldKey("intelligence")] public float Intelligence;
    [RecordFieldKey("knowledge")] public float Knowledge;
    [RecordFieldKey("leadership")] public float Leadership;
    /// <summary>
    /// This and the other category powers are replaced one at a time by a power message, whose type
    /// selects the field.
    /// </summary>
    [RecordFieldKey("devPower")] public int DevPower;
    [RecordFieldKey("corpPower")] public int CorpPower;
    [RecordFieldKey("weaponPower")] public int WeaponPower;
    [RecordFieldKey("heroPower")] public int HeroPower;
    [RecordFieldKey("technologyPower")] public int TechnologyPower;
    [RecordFieldKey("privilegePower")] public int PrivilegePower;
    [RecordFieldKey("gloryPower")] public int GloryPower;
    [RecordFieldKey("soldierPower")] public int SoldierPower;
    [RecordFieldKey("wallPower")] public int WallPower;
    [RecordFieldKey("treasurePower")] public int TreasurePower;
    [RecordFieldKey("nobility")] public int Nobility;
    [RecordFieldKey("nobilityGotTime")] public int NobilityGotTime;
    [RecordFieldKey("maxBuildQueueCount")] public int maxBuildQueueCount;
    [RecordFieldKey("maxTecQueueCount")] public int maxTecQueueCount;
    [RecordFieldKey("rechargeGiftState")] public int RechargeGiftState;
    [RecordFieldKey("internalAffairs")] public int InternalAffairs;
    [RecordFieldKey("internalAffairs")] public int OldInternalAffairs;
    [RecordFieldKey("prosperity")] public int Prosperity;
    [RecordFieldKey("prosperity")] public int OldProsperity;
    [RecordFieldKey("isShowFirst")] public bool IsShowFirst;
    [RecordFieldKey("regTime")] public long RegTime;
    [RecordFieldKey("lordTokenLv")] public int LordTokenLv;
    [RecordFieldKey("inviteCode")] public string InviteCode = "";
    [RecordFieldKey("superDoubleBuyId")] public int SuperDoubleBuyId;
}
