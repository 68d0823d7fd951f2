namespace GameHost;

/// <summary>What has sent a hit.</summary>
public enum SenderKind
{
    None,
    Soldier,
    Hero,
    Ambush,
    CommonSkillsLogic,
}
