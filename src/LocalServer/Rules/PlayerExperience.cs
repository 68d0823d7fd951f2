namespace LocalServer;

/// <summary>The player's own level, which tells how much he has won. "rules.json" says what each takes.</summary>
internal static class PlayerExperience
{
    /// <summary>Gives what a victory that paid so many coins is worth, and the levels that it fills.</summary>
    public static void AddForVictory(Player player, int coins)
    {
        var (rules, role) = (GameData.Read("rules")["player"]!, player.Role);
        var (perLevel, highest) = ((int)rules["expPerLevel"]!, (int)rules["highest"]!);
        var (level, exp) = ((int)role["level"]!, ((int?)role["exp"] ?? 0) + coins / (int)rules["coinsPerExp"]!);
        for (; level < highest && exp >= level * perLevel; level++)
            exp -= level * perLevel;
        (role["level"], role["exp"]) = (level, Math.Min(exp, level * perLevel));
    }
}
