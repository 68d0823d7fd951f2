namespace GameHost;

/// <summary>Names that the battle compares with or builds others from.</summary>
public static class CommonString
{
    public const string Null_Name = "null";
    public const string ZERONUMBER_Name = "0";

    /// <summary>What the engine puts behind the name of an object made from a template.</summary>
    public const string Clone_Name = "(Clone)";

    /// <summary>Who struck: an ambush trap.</summary>
    public const string Ambush_Name = "Ambush";

    /// <summary>Who struck: a commander.</summary>
    public const string Hero_Name = "Hero";

    /// <summary>Who struck: a skill of the whole army.</summary>
    public const string CommonSkillsLogic_Name = "CommonSkillsLogic";

    /// <summary>Begins the name of an object that marks a place for a troop before the battle.</summary>
    public const string EmbattleFrame_Name = "embattleFrame_";

    public const string EmptyStr = "";
}
