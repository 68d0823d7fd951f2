namespace GameHost;

/// <summary>The player's profile. "Old" fields hold the value before the last change, for screens that show both.</summary>
public sealed class RoleData
{
    [SourceKey("userId")] public int UserId;
    [SourceKey("id")] public int RoleId;
    [SourceKey("exp")] public int Exp;
    [SourceKey("level")] public int Level;

    /// <summary>Experience needed for the next level.</summary>
    public int MaxExp;

    [SourceKey("name")] public string Name = "";
    [SourceKey("icon")] public int Icon;
    [SourceKey("ticket")] public int Ticket;
    [SourceKey("allianceId")] public int AllianceId;
    [SourceKey("arrayIndex")] public int ArrayIndex;
    [SourceKey("bornCountry")] public int BornCountry;
    [SourceKey("vipLv")] public int Vip;
    [SourceKey("vipPoint")] public int VipExp;
    [SourceKey("vipLv")] public int OldVip;
    [SourceKey("vipPoint")] public int OldVipExp;
    [SourceKey("energy")] public int Energy;
    [SourceKey("energy")] public int OldEnergy;
    [SourceKey("coin")] public long Coin;
    [SourceKey("purpleDiamond")] public long PurpleDiamond;
    [SourceKey("gold")] public long Gold;
    [SourceKey("power")] public int Power;
    [SourceKey("power")] public int OldPower;
    public int Forces;
    [SourceKey("intro")] public string Intro = "";
    [SourceKey("sex")] public int Sex;
    [SourceKey("signInMonth")] public int SignInMonth;
    [SourceKey("x")] public int Pos_x;
    [SourceKey("y")] public int Pos_y;
    [SourceKey("exp")] public int OldExp;
    [SourceKey("level")] public int OldLevel;
    public int OldMaxExp;
    [SourceKey("curHero")] public int CurHero;
    [SourceKey("strong")] public float Strong;
    [SourceKey("intelligence")] public float Intelligence;
    [SourceKey("knowledge")] public float Knowledge;
    [SourceKey("leadership")] public float Leadership;
    [SourceKey("devPower")] public int DevPower;
    [SourceKey("corpPower")] public int CorpPower;
    [SourceKey("weaponPower")] public int WeaponPower;
    [SourceKey("heroPower")] public int HeroPower;
    [SourceKey("technologyPower")] public int TechnologyPower;
    [SourceKey("privilegePower")] public int PrivilegePower;
    [SourceKey("gloryPower")] public int GloryPower;
    [SourceKey("soldierPower")] public int SoldierPower;
    [SourceKey("wallPower")] public int WallPower;
    [SourceKey("treasurePower")] public int TreasurePower;
    [SourceKey("nobility")] public int Nobility;
    [SourceKey("nobilityGotTime")] public int NobilityGotTime;
    [SourceKey("maxBuildQueueCount")] public int maxBuildQueueCount;
    [SourceKey("maxTecQueueCount")] public int maxTecQueueCount;
    [SourceKey("rechargeGiftState")] public int RechargeGiftState;
    [SourceKey("internalAffairs")] public int InternalAffairs;
    [SourceKey("internalAffairs")] public int OldInternalAffairs;
    [SourceKey("prosperity")] public int Prosperity;
    [SourceKey("prosperity")] public int OldProsperity;
    [SourceKey("isShowFirst")] public bool IsShowFirst;
    [SourceKey("regTime")] public long RegTime;
    [SourceKey("lordTokenLv")] public int LordTokenLv;
    [SourceKey("inviteCode")] public string InviteCode = "";
    [SourceKey("superDoubleBuyId")] public int SuperDoubleBuyId;
}
