namespace GameHost;

/// <summary>The kinds of battle that the player's data treats differently. The scripts know more of them.</summary>
internal static class BattleTypes
{
    /// <summary>Against another player's line-up.</summary>
    public const int Arena = 2;

    /// <summary>What one battle leaves alive fights the next.</summary>
    public const int MagicTower = 4;

    /// <summary>Against another player, whose corps stand in a group of the configuration.</summary>
    public const int Rivals = 14;
}
