namespace GameHost;

/// <summary>Battle types with special handling in the client. Scripts define more.</summary>
public static class BattleTypeIds
{
    /// <summary>Battle against the line-up of another player.</summary>
    public const int Arena = 2;

    /// <summary>
    /// Battle of the magic tower, a series in which the survivors of one battle continue into the next with their remaining hit points.
    /// </summary>
    public const int MagicTower = 4;

    /// <summary>
    /// Battle of a guild against a boss. The boss keeps the damage of earlier battles, including those of the guild's other players.
    /// </summary>
    public const int GuildBoss = 8;

    /// <summary>Battle in which the enemy attacks the player's buildings.</summary>
    public const int TowerDefence = 9;

    /// <summary>Battle in which both armies are predefined.</summary>
    public const int Special = 11;

    /// <summary>Battle against another player whose corps come from a monster group of the configuration, not from a line-up.</summary>
    public const int Rivals = 14;
}
