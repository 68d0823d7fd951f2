namespace GameHost;

/// <summary>The kinds of battle that the host treats differently. The scripts know more of them.</summary>
public static class BattleTypes
{
    /// <summary>Against another player's line-up.</summary>
    public const int Arena = 2;

    /// <summary>What one battle leaves alive fights the next.</summary>
    public const int MagicTower = 4;

    /// <summary>The enemy keeps the wounds that others gave him.</summary>
    public const int GuildBoss = 8;

    /// <summary>The enemy marches on the player's buildings.</summary>
    public const int TowerDefence = 9;

    /// <summary>The player's army is given instead of chosen.</summary>
    public const int Special = 11;

    /// <summary>Against another player, whose corps stand in a group of the configuration.</summary>
    public const int Rivals = 14;
}
