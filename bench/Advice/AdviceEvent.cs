using System.Text.Json.Serialization;

namespace Bench;

[JsonConverter(typeof(JsonStringEnumConverter<AdviceEventKind>))]
internal enum AdviceEventKind
{
    Fight,

    /// <summary>A fight in the city or on the world map, whose purpose is to earn coins.</summary>
    FightForCoins,
    Advice,

    /// <summary>The player goes back to his last victor without an arrow, although he can pay for a stronger army.</summary>
    SilentReturn,
    TripHome,
    Error,
    End,
}

/// <summary>Something that happened to a player who follows the game's advice.</summary>
/// <param name="Subject">The enemy of a fight, the key of a text and itself, or what else the event is about.</param>
/// <param name="Result">The outcome of a fight, or the reason why a text is false; "" if it is true.</param>
internal sealed record AdviceEvent(int Seed, AdviceEventKind Kind, string Subject, string Result, int Floor, int Coins, int Strength);
