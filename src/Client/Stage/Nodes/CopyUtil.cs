using static GameHost.CopyNodeType;

namespace GameHost;

/// <summary>Template paths and object names that the stage uses, and lookups by node type.</summary>
public static class CopyUtil
{
    public const string NamePrefabPath = "Model/Other/Prefab_CopyMonsterName";
    public const string StateEffect_Red = "Model/Monster/yuan_red";
    public const string StateEffect_Red2 = "Animation/effect/FX_Bigmonster";
    public const string StateEffect_Green = "Model/Monster/yuan_green";

    internal const string NamePlate = "Prefab_CopyMonsterName(Clone)";
    internal const string DutyTipFolder = "Animation/copy/";

    /// <summary>Text that a node's configuration contains in place of a path that is not set.</summary>
    internal const string NoPath = "0";

    private const int GreatBoss = 2;

    /// <summary>
    /// Names of the child objects that glow while a building still has something to give to the player, by the building's node type.
    /// </summary>
    private static readonly Dictionary<CopyNodeType, string[]> GlowNames = new()
    {
        [Buff] = ["FX_dnf_buff"],
        [Build_XYC] = ["FX_dnf_xuyuanchi"],
        [Build_SX] = ["FX_dnf_juntuanshixiang"],
        [Build_ZYJZ] = ["FX_dnf_jianzutongyong"],
        [Build_SN] = ["FX_100006"],
        [Build_ZZZY] = ["FX_zhihuizhiyuan"],
        [Build_SMFT] = ["FX_dnf_shenmifeiting"],
        [Build_MWJY] = ["FX_dnf_mowujianyu_1", "FX_dnf_mowujianyu_2"],
        [Build_SMJT] = ["FX_shenmijitan"],
    };

    /// <summary>
    /// Name prefixes of the decorative items that fly out of a large box, by the node's "rewardEffect". Each prefix is followed by a number
    /// from 1 to 3.
    /// </summary>
    private static readonly Dictionary<string, string> LargeBoxModelPrefixes = new()
    {
        ["2"] = "Items_dnf_jinbi0",
        ["4"] = "Items_dnf_liangshi0",
        ["5"] = "Items_dnf_mucai0",
        ["6"] = "Items_dnf_shuijing0",
        ["8"] = "Items_dnf_yueliang_",
        ["9"] = "Items_dnf_taiyang_",
    };

    public static string GetActionName(ROLE_STATE state) => state switch
    {
        ROLE_STATE.FightIdle => "Fightidle",
        not ROLE_STATE.Roars when Enum.IsDefined(state) => state.ToString(),
        _ => "Idle",
    };

    /// <summary>Template path of the circle under a node; empty for none.</summary>
    public static string GetBottomStatePath(int nShowStatus, CopyNodeType nType, int bossType) => nType switch
    {
        _ when nShowStatus == 1 => "",
        Monster => bossType == GreatBoss ? StateEffect_Red2 : StateEffect_Red,
        >= Buff and <= Dialog_MONSTER and not Build_SX_Res => StateEffect_Green,
        _ => "",
    };

    /// <summary>Name of the marker's template in <see cref="DutyTipFolder"/>; empty for none.</summary>
    public static string GetDutyTipEffect(DutyTipEffect dutyTipEffect) => dutyTipEffect switch
    {
        DutyTipEffect.QuestionYellow => "FX_ICON_Question_yellow",
        DutyTipEffect.QuestionBlue => "FX_ICON_Question_blue",
        DutyTipEffect.QuestionGreen => "FX_ICON_Question_green",
        DutyTipEffect.QuestionGray => "FX_ICON_Question_gray",
        DutyTipEffect.ShockYellow => "FX_ICON_Shock_Yellow",
        DutyTipEffect.ShockBlue => "FX_ICON_Shock_Blue",
        DutyTipEffect.ShockGreen => "FX_ICON_Shock_Green",
        DutyTipEffect.ShockGray => "FX_ICON_Shock_Gray",
        _ => "",
    };

    /// <summary>
    /// Returns the names of the child objects that glow while a building of this type still has something to give; empty for other nodes.
    /// </summary>
    internal static string[] GlowNamesOf(CopyNodeType type) => GlowNames.GetValueOrDefault(type) ?? [];

    /// <summary>
    /// Returns the name prefix of the decorative items that fly out of this node if it is a large box; null for other nodes.
    /// </summary>
    internal static string? LargeBoxModelPrefixOf(BaseDnfRdmNodeCfgCS? node) =>
        LargeBoxModelPrefixes.GetValueOrDefault(node?.rewardEffect ?? "");

    internal static bool IsPath(string? path) => path is not (null or "" or NoPath);
}
