namespace GameHost;

/// <summary>The kind of object that sent a hit.</summary>
public enum HitSenderKind
{
    None,
    Soldier,
    Hero,
    Ambush,
    CommonSkillsLogic,
}
