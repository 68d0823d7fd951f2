namespace GameHost;

/// <summary>Whether the player aims a skill or the game does.</summary>
public enum SelectType
{
    Manual = 0,
    Auto = 1,
}
