namespace GameHost;

/// <summary>Whether the player or the game aims a skill.</summary>
public enum SelectType
{
    Manual = 0,
    Auto = 1,
}
