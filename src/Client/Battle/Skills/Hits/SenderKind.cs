namespace GameHost;

/// <summary>What has sent a hit.</summary>
public enum SenderKind
{
    Nobody,
    Soldier,
    Hero,
    Ambush,
    CommonSkillsLogic,
}
