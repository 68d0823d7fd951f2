namespace Bench;

/// <summary>
/// Decides whether an arrow's text, or the sentence after a defeat, is true for a player. Each makes claims about him, all of which must
/// hold. Whoever adds such a text lists its claims here.
/// </summary>
internal static class AdviceJudge
{
    public const string NoClaims = "has no claims in AdviceJudge";

    /// <summary>How the keys of advice begin or end.</summary>
    private const string Hint = "hint.", Result = "result.", AfterDefeat = ".defeat";

    /// <summary>The claims of each text, by its key in "screens_en.lua".</summary>
    private static readonly Dictionary<string, Claim[]> Claims = new()
    {
        ["hint.shields"] = [AreShieldsBehind],
        ["hint.lineUp"] = [HasNewcomers],
        ["hint.recruit"] = [CanRecruit],
        ["hint.forge"] = [CanForge],
        ["hint.sharpen"] = [HasWeakWeapon],
        ["hint.train"] = [CanTrain],
        ["hint.train.here"] = [CanTrain],
        ["hint.treasure"] = [CanFindCoins],
        ["hint.prey"] = [IsShortOfCoins],
        ["hint.task"] = [],
        ["hint.campaign"] = [],
        ["hint.bless"] = [CanBless],
        ["hint.hand"] = [HasWeapon],
        ["hint.arena"] = [IsShortOfCoins, IsRivalWeaker],
        ["hint.earn"] = [IsShortOfCoins],
        ["hint.world"] = [IsShortOfCoins],

        ["result.shields"] = [AreShieldsBehind],
        ["result.lineUp"] = [HasNewcomers],
        ["result.recruit"] = [CanRecruit],
        ["result.forge"] = [CanForge],
        ["result.sharpen"] = [HasWeakWeapon],
        ["result.train"] = [CanTrain],
        ["result.treasure"] = [CanFindCoins],
        ["result.task"] = [],
        ["result.treasureFirst"] = [CanFindCoins, HasCoinsToSpend],
        ["result.taskFirst"] = [HasCoinsToSpend],
        ["result.campaign"] = [],
        ["result.bless"] = [CanBless],
        ["result.prey"] = [IsShortOfCoins],
        ["result.hand"] = [HasWeapon],
        ["result.arena"] = [IsShortOfCoins, IsRivalWeaker],
        ["result.earn"] = [IsShortOfCoins],
        ["result.world"] = [IsShortOfCoins],
        ["result.fight"] = [],

        ["arena.defeat"] = [],
        ["boss.defeat"] = [],
        ["gate.defeat"] = [],
        ["tower.defeat"] = [],
    };

    /// <summary>The other texts of the result screen, which advise nothing.</summary>
    private static readonly HashSet<string> Labels =
    [
        "result.victory", "result.defeat", "result.gain", "result.time", "result.dealt", "result.taken", "result.lost", "result.healed",
        "result.reward", "result.level", "result.counting", "result.unanswered", "result.refused", "result.again", "result.home",
    ];

    /// <summary>Returns the reason why a claim is false; null if it is true.</summary>
    private delegate string? Claim(PlayerFacts facts);

    /// <summary>Returns the reason why a text is false for a player; null if it is true.</summary>
    public static string? FindFalsehood(AdviceText text, PlayerFacts facts) =>
        Claims.TryGetValue(text.Key, out var claims)
            ? claims.Select(claim => claim(facts)).FirstOrDefault(reason => reason is not null) : NoClaims;

    /// <summary>Returns the keys among these that should have claims here, and have none.</summary>
    public static IEnumerable<string> FindUnjudged(IEnumerable<string> keys) =>
        keys.Where(key => !Claims.ContainsKey(key) && !Labels.Contains(key)
            && (key.StartsWith(Hint, StringComparison.Ordinal) || key.StartsWith(Result, StringComparison.Ordinal)
                || key.EndsWith(AfterDefeat, StringComparison.Ordinal)));

    private static string? AreShieldsBehind(PlayerFacts facts) => facts.AreShieldsBehind ? null : "all shields stand in front";

    private static string? HasNewcomers(PlayerFacts facts) => facts.HasNewcomers ? null : "no corps waits for a free place";

    private static string? CanRecruit(PlayerFacts facts) => facts.CanRecruit ? null
        : facts.Coins < facts.CorpsPrice ? "a corps costs more" : "the line-up has no room";

    private static string? CanForge(PlayerFacts facts) => facts.CanForge ? null
        : facts.FreeWeaponSlots == 0 ? "the army has all its weapons" : "a weapon costs more";

    private static string? HasWeapon(PlayerFacts facts) => facts.Weapons > 0 ? null : "there is no weapon yet";

    private static string? HasWeakWeapon(PlayerFacts facts) => HasWeapon(facts)
        ?? (facts.LowestWeaponLevel >= facts.LowestCorpsLevel ? "the weapons have the level of the corps" : null)
        ?? (facts.CanSharpen ? null : "a level costs more");

    private static string? CanTrain(PlayerFacts facts) => facts.CanTrain ? null
        : IsTrainable(facts) ?? "training costs more";

    private static string? IsTrainable(PlayerFacts facts) => facts.TrainingPrice is null ? "everybody is trained" : null;

    private static string? IsShortOfCoins(PlayerFacts facts) =>
        facts.Improvements != "" ? $"there are coins for {facts.Improvements}"
        : facts.CoinsNearby != "" ? $"coins lie nearby: {facts.CoinsNearby}"
        : IsTrainable(facts);

    private static string? CanFindCoins(PlayerFacts facts) =>
        facts.CoinsNearby != "" || facts.CoinsFartherAway != "" ? null : "no coins can be had without a fight";

    private static string? HasCoinsToSpend(PlayerFacts facts) => facts.Improvements != "" ? null : "there are coins for nothing";

    private static string? CanBless(PlayerFacts facts) => facts.CanBless ? null : "the army is blessed, or the floor has no shrine";

    private static string? IsRivalWeaker(PlayerFacts facts) => facts.IsRivalWeaker ? null : "the rival is stronger";
}
