namespace Bench;

/// <summary>What a player has and could buy at one moment, as "AdviceFacts.lua" reads it from the game.</summary>
/// <param name="NodesDone">Number of the campaign's nodes that he has beaten, taken or visited.</param>
/// <param name="IdleCorps">Number of corps outside the line-up.</param>
/// <param name="AreShieldsBehind">Whether shields stand behind the front rank while other corps stand in it.</param>
/// <param name="TrainingPrice">For one more level of the whole line-up; null if nobody there can be trained any more.</param>
/// <param name="CoinsNearby">What pays coins on the army's floor without a fight, such as "Chest, Gold Mine"; "" if nothing does.</param>
/// <param name="CoinsFartherAway">The same on earlier floors.</param>
/// <param name="IsRivalWeaker">Whether the player's army is stronger than that of his rival in the arena.</param>
/// <param name="CanBless">Whether a shrine on the army's floor can still bless it.</param>
/// <param name="HasJustLost">Whether the last fight was lost.</param>
internal sealed record PlayerFacts(
    int Coins, int Strength, int Floor, int NodesDone, bool HasReachedEnding, int IdleCorps, int FreeSlots, bool AreShieldsBehind,
    int LowestCorpsLevel, int Weapons, int FreeWeaponSlots, int LowestWeaponLevel, int CorpsPrice, int WeaponPrice, int WeaponLevelPrice,
    int? TrainingPrice, string CoinsNearby, string CoinsFartherAway, bool IsRivalWeaker, bool CanBless, bool HasJustLost)
{
    public bool HasNewcomers => IdleCorps > 0 && FreeSlots > 0;

    public bool CanRecruit => IdleCorps < FreeSlots && Coins >= CorpsPrice;

    public bool CanForge => FreeWeaponSlots > 0 && Coins >= WeaponPrice;

    public bool CanSharpen => Weapons > 0 && Coins >= WeaponLevelPrice;

    public bool CanTrain => Coins >= TrainingPrice;

    /// <summary>What would make the army much stronger now, such as "a weapon, training"; "" if nothing would.</summary>
    public string Improvements => string.Join(", ", new[]
    {
        (HasNewcomers, "a place for newcomers"), (CanForge, "a weapon"), (CanRecruit, "a corps"), (CanTrain, "training"),
    }.Where(improvement => improvement.Item1).Select(improvement => improvement.Item2));
}
