/*
 * Holds the keys under which an analytics record stores its details. A key travels as plain text,
 * so the string must stay exactly as it is, while the constant's name matters only to C# code.
 */
namespace Vrk;

/// <summary>Field names of analytics events, as defined by the platform.</summary>
public static class GAOtherInfo
{
    public const string RoleDiamond = "diamond";
    public const string RoleGold = "gold";
    public const string RoleVipExp = "vipExp";
    public const string RoleVipLevel = "vipLevel";
    public const string RoleJob = "job";
    public const string RoleSex = "sex";
    public const string RoleCurPower = "curPower";
    /// <summary>
    /// The key differs from the constant's name: a login is recorded as "analysisType" with a value
    /// such as "login".
    /// </summary>
    public const string LoginType = "analysisType";
    public const string LoginTime = "loginTime";
    public const string LogoutTime = "logoutTime";
    public const string IAPOrderId = "orderId";
    public const string IAPId = "iapId";
    public const string IAPCurrencyAmount = "currencyAmount";
    public const string IAPVirtualCurrencyAmount = "virtualCurrencyAmount";
    public const string IAPPaymentType = "paymentType";
    public const string IAPFirstPayExtra = "firstPayExtra";
    public const string IAPCurrencyType = "currencyType";
    public const string GameCoinActionID = "ActionID";
    public const string GameCoinActionIDDes = "ActionIDDes";
    public const string GameCoinChangeNum = "ChangeNum";
    public const string GameCoinChangeType = "ChangeType";
    public const string MissionId = "MissionId";
    public const string MissionType = "MissionType";
    /// <summary>
    /// The key ends in "Statu", without the last letter of the constant's name.
    /// </summary>
    public const string MisstionStatus = "MisstionStatu";
    public const string MisstionStar = "MisstionStar";
    public const string MisstionCostTime = "MisstionCostTime";
}
