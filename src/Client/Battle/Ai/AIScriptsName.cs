namespace GameHost;

/// <summary>Values of a unit's AI script field.</summary>
public static class AIScriptsName
{
    public const string SimpleAI_Name = "SimpleAI";
}
