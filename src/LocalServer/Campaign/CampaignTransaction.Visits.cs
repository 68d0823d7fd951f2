using System.Text.Json.Nodes;
using Floors;

namespace LocalServer;

/// <summary>Boxes, people and buildings. A response that includes a reward has it as "coin" and "gold".</summary>
internal sealed partial class CampaignTransaction
{
    /// <summary>Item id that makes the client show coins flying out of an opened box. "GoldItem" does the same for gold.</summary>
    private const int CoinItem = 1, GoldItem = 2;

    /// <summary>Number of coins that each coin item flying out of an opened box represents. "GoldPerItem" is the same for gold.</summary>
    private const int CoinsPerItem = 200, GoldPerItem = 5;

    /// <summary>Maximum number of coin items, and also of gold items, that fly out of an opened box, however large the reward is.</summary>
    private const int MaxItemsPerCurrency = 6;

    private static JsonNode WellRules => ServerDataFileReader.Read("rules")["well"]!;

    private int WellLevel => Math.Min(1 + progress.Wishes.Values.Sum() / (int)WellRules["wishesPerLevel"]!, (int)WellRules["highest"]!);

    /// <summary>Collects the box, hoard, gem or purse "nodeId", and returns the reward.</summary>
    public JsonObject PickUp() => Collect(
        [RequestedNode(DungeonNodeKind.Box, DungeonNodeKind.Hoard, DungeonNodeKind.Gem, DungeonNodeKind.Purse)], isAutomatic: false);

    /// <summary>
    /// Visits the person or building "nodeId", collects the piles and offerings that become available with it, and returns the reward for
    /// the visit. People, and the portal that ends the story, can be visited again, but pay only once.
    /// </summary>
    public JsonObject Visit()
    {
        var node = RequestedNode(
            DungeonNodeKind.Person, DungeonNodeKind.Temple, DungeonNodeKind.Mine, DungeonNodeKind.Statue, DungeonNodeKind.Portal);
        var response = node.Kind is DungeonNodeKind.Person or DungeonNodeKind.Portal && IsDone(node.Id) ? Earn(0, 0) : Complete(node);
        response["nodeId"] = node.Id;
        var yields = Array.FindAll(Floor.Nodes, other =>
            other.Kind is DungeonNodeKind.Pile or DungeonNodeKind.Offering && other.RequiredNode == node.Id);
        if (yields.Length > 0)
            Send(CampaignRequestHandlers.Gift, Collect(yields, isAutomatic: true));
        return response;
    }

    /// <summary>
    /// Visits the shrine "nodeId", which blesses the army until its next victory in the campaign. Rejected if the player has visited it
    /// before.
    /// </summary>
    public JsonObject Pray()
    {
        Complete(RequestedNode(DungeonNodeKind.Shrine));
        Send(CampaignRequestHandlers.Visit, new { nodeId = ReadNumber("nodeId"), coin = 0, gold = 0 });
        progress.IsBlessed = true;
        return Object(new { type = 1 });
    }

    /// <summary>
    /// Makes "wishes" wishes at the well "nodeId", which also fulfils all duties to make a wish. Each costs gold and returns coins: the
    /// more wishes the player has ever made, the more coins. Several wishes at once pay as much as single ones.
    /// </summary>
    public JsonObject Wish()
    {
        var well = RequestedNode(DungeonNodeKind.Well);
        var level = WellLevel;
        var price = (int)WellRules["gold"]!;
        var wishes = parameters.ContainsKey("wishes") ? ReadNumber("wishes") : 1;
        if (wishes < 1 || wishes > (int)WellRules["mostAtOnce"]! || (int)session.Player.Role["gold"]! < price * wishes)
            throw RequestRejectedException.NotPossible;
        var (coin, times) = (0, progress.Wishes.GetValueOrDefault(well.Id));
        for (var i = 0; i < wishes; i++)
        {
            coin += (int)WellRules["coinsPerLevel"]! * WellLevel;
            progress.Wishes[well.Id] = ++times;
        }
        Earn(coin, -price * wishes);
        // A duty to make a wish can be fulfilled at any well.
        progress.Done.UnionWith(
            floors.SelectMany(floor => floor.Nodes).Where(node => node.Kind == DungeonNodeKind.Well).Select(node => node.Id));
        if (WellLevel > level)
            SendVariant(well);
        var exp = progress.Wishes.Values.Sum();
        return Object(new { nodeId = well.Id, times, level = WellLevel, exp, up = WellLevel - level, coin, gold = 0 });
    }

    /// <summary>
    /// Checks the player's "answer" to the riddle "nodeId", and returns the reward if it is right. There is only one attempt: a wrong
    /// answer closes the riddle without a reward.
    /// </summary>
    public JsonObject AnswerRiddle()
    {
        var (font, guess) = (RequestedNode(DungeonNodeKind.Font), ReadNumber("answer"));
        if (!progress.Done.Add(font.Id))
            throw RequestRejectedException.NotPossible;
        var response = guess == font.CorrectAnswer ? Earn(font.Coins, font.Gold) : Earn(0, 0);
        response["roleDnfQA"] = Object(new { nodeId = font.Id, isRight = guess == font.CorrectAnswer });
        return response;
    }

    private JsonObject Collect(DungeonNode[] gifts, bool isAutomatic)
    {
        foreach (var gift in gifts)
            Complete(gift);
        var (coin, gold) = (gifts.Sum(gift => gift.Coins), gifts.Sum(gift => gift.Gold));
        var rewards = Items(CoinItem, coin, CoinsPerItem).Concat(Items(GoldItem, gold, GoldPerItem)).Select(item => new { a = item });
        return Object(new { isAutoPick = isAutomatic ? 1 : 0, nodeIds = gifts.Select(gift => gift.Id), rewards, coin, gold });

        static IEnumerable<int> Items(int item, int amount, int each) =>
            Enumerable.Repeat(item, Math.Min((amount + each - 1) / each, MaxItemsPerCurrency));
    }
}
