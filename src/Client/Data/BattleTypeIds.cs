namespace GameHost;

/// <summary>Battle types with special handling in the client. Scripts define more.</summary>
public static class BattleTypeIds
{
    /// <summary>Battle against the line-up of another player.</summary>
    public const int Arena = 2;

    /// <summary>Series of battles: survivors of one continue into the next with their remaining hit points.</summary>
    public const int MagicTower = 4;

    /// <summary>
    /// Battle of a guild against a boss, which keeps the damage dealt in earlier battles, including those of other players.
    /// </summary>
    public const int GuildBoss = 8;

    /// <summary>Battle in which the enemy attacks the player's buildings.</summary>
    public const int TowerDefence = 9;

    /// <summary>Battle in which both armies are predefined.</summary>
    public const int Special = 11;

    /// <summary>Battle against another player, whose corps are defined by a monster group of the configuration.</summary>
    public const int Rivals = 14;
}
