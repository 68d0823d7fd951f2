using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>Ids and request handlers of the campaign's messages.</summary>
internal static class CampaignRequestHandlers
{
    // Message id of a campaign request and of its response; "RequestHandlers" below names the method that handles it. The server also sends
    // some of these messages without a request.
    public const int Bless = 251, Progress = 300, Enter = 301, Victory = 302, Gift = 303, Visit = 304, Attack = 305, Sweep = 306;
    public const int Place = 312, Wish = 313, Riddle = 318, Jail = 322, Clearing = 338, Duty = 664, Summon = 11348;

    // Message id of a change that the server reports during the campaign. The client never sends this message.
    public const int CompletedNodes = 309, Monsters = 310, RandomNode = 311, Variant = 550, Condition = 653, Duties = 665;

    public static IReadOnlyDictionary<int, Func<CampaignTransaction, JsonObject?>> RequestHandlers { get; } =
        new Dictionary<int, Func<CampaignTransaction, JsonObject?>>
        {
            [Progress] = campaignTransaction => campaignTransaction.DescribeCampaign(),
            [Enter] = campaignTransaction => campaignTransaction.Enter(),
            [Place] = campaignTransaction => campaignTransaction.SavePosition(),
            [Attack] = campaignTransaction => campaignTransaction.Attack(),
            [Victory] = campaignTransaction => campaignTransaction.FinishVictory(),
            [Sweep] = campaignTransaction => campaignTransaction.RepeatVictory(),
            [Summon] = campaignTransaction => campaignTransaction.Summon(),
            [Jail] = campaignTransaction => campaignTransaction.StartRun(Floors.DungeonNodeKind.Jail),
            [Clearing] = campaignTransaction => campaignTransaction.StartRun(Floors.DungeonNodeKind.Airship),
            [Gift] = campaignTransaction => campaignTransaction.PickUp(),
            [Visit] = campaignTransaction => campaignTransaction.Visit(),
            [Bless] = campaignTransaction => campaignTransaction.Pray(),
            [Wish] = campaignTransaction => campaignTransaction.Wish(),
            [Riddle] = campaignTransaction => campaignTransaction.AnswerRiddle(),
            [Duty] = campaignTransaction => campaignTransaction.AdvanceDuty(),
        };
}
