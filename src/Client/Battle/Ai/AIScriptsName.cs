namespace GameHost;

/// <summary>What a soldier's row may name as his AI script.</summary>
public static class AIScriptsName
{
    public const string SimpleAI_Name = "SimpleAI";
}
