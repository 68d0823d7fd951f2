namespace GameHost;

/// <summary>Names that the battle code compares with, or from which it builds others.</summary>
public static class CommonString
{
    public const string Null_Name = "null";
    public const string ZERONUMBER_Name = "0";

    /// <summary>Suffix that the engine adds to the name of an object created from a template.</summary>
    public const string Clone_Name = "(Clone)";

    /// <summary>Name of the attacker if a trap has hit.</summary>
    public const string Ambush_Name = "Ambush";

    /// <summary>Name of the attacker if a commander has hit.</summary>
    public const string Hero_Name = "Hero";

    /// <summary>Name of the attacker if a skill of the whole army has hit.</summary>
    public const string CommonSkillsLogic_Name = "CommonSkillsLogic";

    /// <summary>Name prefix of the objects that mark the slots for troops before the battle.</summary>
    public const string EmbattleFrame_Name = "embattleFrame_";

    public const string EmptyStr = "";
}
