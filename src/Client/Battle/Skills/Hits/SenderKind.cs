namespace GameHost;

/// <summary>The kind of object that sent a hit.</summary>
public enum SenderKind
{
    None,
    Soldier,
    Hero,
    Ambush,
    CommonSkillsLogic,
}
