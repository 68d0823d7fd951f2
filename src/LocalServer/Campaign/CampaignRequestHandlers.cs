using System.Text.Json.Nodes;
using Floors;

namespace LocalServer;

/// <summary>Ids and request handlers of the campaign's messages.</summary>
internal static class CampaignRequestHandlers
{
    // Message id of a campaign request and of its response; "ById" below names the method that handles it. The server also sends
    // some of these messages without a request.
    public const int Bless = 251, Progress = 300, Enter = 301, Victory = 302, Gift = 303, Visit = 304, Attack = 305, Sweep = 306;
    public const int Place = 312, Wish = 313, Riddle = 318, Jail = 322, Clearing = 338, Duty = 664, Summon = 11348;

    // Message id of a change that the server reports during the campaign. The client never sends this message.
    public const int CompletedNodes = 309, Monsters = 310, RandomNode = 311, Variant = 550, Condition = 653, Duties = 665;

    public static IReadOnlyDictionary<int, Func<CampaignTransaction, JsonObject?>> ById { get; } =
        new Dictionary<int, Func<CampaignTransaction, JsonObject?>>
        {
            [Progress] = transaction => transaction.DescribeCampaign(),
            [Enter] = transaction => transaction.Enter(),
            [Place] = transaction => transaction.SavePosition(),
            [Attack] = transaction => transaction.Attack(),
            [Victory] = transaction => transaction.FinishVictory(),
            [Sweep] = transaction => transaction.RepeatVictory(),
            [Summon] = transaction => transaction.Summon(),
            [Jail] = transaction => transaction.StartRun(DungeonNodeKind.Jail),
            [Clearing] = transaction => transaction.StartRun(DungeonNodeKind.Airship),
            [Gift] = transaction => transaction.PickUp(),
            [Visit] = transaction => transaction.Visit(),
            [Bless] = transaction => transaction.Pray(),
            [Wish] = transaction => transaction.Wish(),
            [Riddle] = transaction => transaction.AnswerRiddle(),
            [Duty] = transaction => transaction.AdvanceDuty(),
        };
}
