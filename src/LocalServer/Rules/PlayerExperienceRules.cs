namespace LocalServer;

/// <summary>Raises the player's own level with victories, as fast as "rules.json" says.</summary>
internal static class PlayerExperienceRules
{
    /// <summary>
    /// Adds the experience for a victory that paid this many coins, and raises the player's level if the experience suffices.
    /// </summary>
    public static void AddForVictory(Player player, int coins)
    {
        var (rules, role) = (ServerDataFileReader.Read("rules")["player"]!, player.Role);
        var (perLevel, highest) = ((int)rules["expPerLevel"]!, (int)rules["highest"]!);
        var (level, exp) = ((int)role["level"]!, ((int?)role["exp"] ?? 0) + coins / (int)rules["coinsPerExp"]!);
        for (; level < highest && exp >= level * perLevel; level++)
            exp -= level * perLevel;
        (role["level"], role["exp"]) = (level, Math.Min(exp, level * perLevel));
    }
}
