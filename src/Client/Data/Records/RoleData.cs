namespace GameHost;

/// <summary>The player's profile. "Old" values are those before the last change, for screens that show both.</summary>
public sealed class RoleData
{
    [Key("userId")] public int UserId;
    [Key("id")] public int RoleId;
    [Key("exp")] public int Exp;
    [Key("level")] public int Level;

    /// <summary>Experience that the next level takes.</summary>
    public int MaxExp;

    [Key("name")] public string Name = "";
    [Key("icon")] public int Icon;
    [Key("ticket")] public int Ticket;
    [Key("allianceId")] public int AllianceId;
    [Key("arrayIndex")] public int ArrayIndex;
    [Key("bornCountry")] public int BornCountry;
    [Key("vipLv")] public int Vip;
    [Key("vipPoint")] public int VipExp;
    [Key("vipLv")] public int OldVip;
    [Key("vipPoint")] public int OldVipExp;
    [Key("energy")] public int Energy;
    [Key("energy")] public int OldEnergy;
    [Key("coin")] public long Coin;
    [Key("purpleDiamond")] public long PurpleDiamond;
    [Key("gold")] public long Gold;
    [Key("power")] public int Power;
    [Key("power")] public int OldPower;
    public int Forces;
    [Key("intro")] public string Intro = "";
    [Key("sex")] public int Sex;
    [Key("signInMonth")] public int SignInMonth;
    [Key("x")] public int Pos_x;
    [Key("y")] public int Pos_y;
    [Key("exp")] public int OldExp;
    [Key("level")] public int OldLevel;
    public int OldMaxExp;
    [Key("curHero")] public int CurHero;
    [Key("strong")] public float Strong;
    [Key("intelligence")] public float Intelligence;
    [Key("knowledge")] public float Knowledge;
    [Key("leadership")] public float Leadership;
    [Key("devPower")] public int DevPower;
    [Key("corpPower")] public int CorpPower;
    [Key("weaponPower")] public int WeaponPower;
    [Key("heroPower")] public int HeroPower;
    [Key("technologyPower")] public int TechnologyPower;
    [Key("privilegePower")] public int PrivilegePower;
    [Key("gloryPower")] public int GloryPower;
    [Key("soldierPower")] public int SoldierPower;
    [Key("wallPower")] public int WallPower;
    [Key("treasurePower")] public int TreasurePower;
    [Key("nobility")] public int Nobility;
    [Key("nobilityGotTime")] public int NobilityGotTime;
    [Key("maxBuildQueueCount")] public int maxBuildQueueCount;
    [Key("maxTecQueueCount")] public int maxTecQueueCount;
    [Key("rechargeGiftState")] public int RechargeGiftState;
    [Key("internalAffairs")] public int InternalAffairs;
    [Key("internalAffairs")] public int OldInternalAffairs;
    [Key("prosperity")] public int Prosperity;
    [Key("prosperity")] public int OldProsperity;
    [Key("isShowFirst")] public bool IsShowFirst;
    [Key("regTime")] public long RegTime;
    [Key("lordTokenLv")] public int LordTokenLv;
    [Key("inviteCode")] public string InviteCode = "";
    [Key("superDoubleBuyId")] public int SuperDoubleBuyId;
}
