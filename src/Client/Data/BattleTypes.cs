namespace GameHost;

/// <summary>Battle types with special handling in the client. Scripts define more.</summary>
public static class BattleTypes
{
    /// <summary>Against the line-up of another player.</summary>
    public const int Arena = 2;

    /// <summary>Survivors of one battle continue into the next with their remaining hit points.</summary>
    public const int MagicTower = 4;

    /// <summary>The enemy keeps the damage dealt in earlier battles, including those of other players.</summary>
    public const int GuildBoss = 8;

    /// <summary>The enemy attacks the player's buildings.</summary>
    public const int TowerDefence = 9;

    /// <summary>Both armies are predefined.</summary>
    public const int Special = 11;

    /// <summary>Against another player, whose corps are defined by a monster group of the configuration.</summary>
    public const int Rivals = 14;
}
