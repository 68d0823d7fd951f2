/*
 * Names the campaign's message ids by number and ties those that a client can ask for to the
 * Journey method that produces the answer. The table holds no player state: the journey is passed
 * in with each call.
 */
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>The messages of the campaign.</summary>
internal static class Messages
{
    // Asked for by the client, and answered under the same id. Some are also sent unasked.
    public const int Bless = 251, Progress = 300, Enter = 301, Victory = 302, Gift = 303, Visit = 304, Attack = 305, Sweep = 306;
    /// <summary>
    /// Jail and Clearing both lead to StartRun and differ only in the node kind: 338 starts an
    /// airship's run.
    /// </summary>
    public const int Place = 312, Wish = 313, Riddle = 318, Jail = 322, Clearing = 338, Duty = 664, Summon = 11348;

    // Only sent.
    public const int Deeds = 309, Monsters = 310, RandomNode = 311, Variant = 550, Condition = 653, Duties = 665;

    /// <summary>
    /// Entries are assigned by key, so two constants with the same number would not throw; the
    /// later handler would silently replace the earlier.
    /// </summary>
    public static IReadOnlyDictionary<int, Func<Journey, JsonObject?>> Asked { get; } = new Dictionary<int, Func<Journey, JsonObject?>>
    {
        [Progress] = journey => journey.Begin(),
        [Enter] = journey => journey.Enter(),
        [Place] = journey => journey.Stand(),
        [Attack] = journey => journey.Attack(),
        [Victory] = journey => journey.Win(),
        [Sweep] = journey => journey.Sweep(),
        [Summon] = journey => journey.Summon(),
        [Jail] = journey => journey.StartRun(Floors.NodeKind.Jail),
        [Clearing] = journey => journey.StartRun(Floors.NodeKind.Airship),
        [Gift] = journey => journey.PickUp(),
        [Visit] = journey => journey.Visit(),
        [Bless] = journey => journey.Pray(),
        [Wish] = journey => journey.Wish(),
        [Riddle] = journey => journey.Guess(),
        [Duty] = journey => journey.AdvanceDuty(),
    };
}
