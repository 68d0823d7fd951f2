namespace GameHost;

/// <summary>Names and paths of the resources that the battle's code refers to directly.</summary>
public static class ModesName
{
    /// <summary>Start of the path of every bone of a soldier.</summary>
    public const string Bip = "Bip/";

    /// <summary>The shadow of a soldier.</summary>
    public const string YinYing = "yinying";

    public const string AppearancePath = "Model/Monster/Materials/";
    public const string Model_Other_Path = "Model/Other/";
    public const string HpSlider_Name = "HpSlider", HpSlider_Path = Model_Other_Path + HpSlider_Name;
    public const string Summon_Name = "summon", Summon_Path = "Model/Monster/" + Summon_Name;

    public const string FX_UI_MoraleUP_01_Name = "FX_UI_MoraleUP_01", FX_UI_MoraleUP_01_Path = Effects + FX_UI_MoraleUP_01_Name;
    public const string FX_UI_MoraleUP_02_Name = "FX_UI_MoraleUP_02", FX_UI_MoraleUP_02_Path = Effects + FX_UI_MoraleUP_02_Name;
    public const string FX_UI_MoraleUP_03_Name = "FX_UI_MoraleUP_03", FX_UI_MoraleUP_03_Path = Effects + FX_UI_MoraleUP_03_Name;
    public const string FX_UI_MoraleDOWN_01_Name = "FX_UI_MoraleDOWN_01", FX_UI_MoraleDOWN_01_Path = Effects + FX_UI_MoraleDOWN_01_Name;
    public const string FX_UI_MoraleDOWN_02_Name = "FX_UI_MoraleDOWN_02", FX_UI_MoraleDOWN_02_Path = Effects + FX_UI_MoraleDOWN_02_Name;
    public const string FX_UI_MoraleDOWN_03_Name = "FX_UI_MoraleDOWN_03", FX_UI_MoraleDOWN_03_Path = Effects + FX_UI_MoraleDOWN_03_Name;

    private const string Effects = "Animation/effect/";
}
