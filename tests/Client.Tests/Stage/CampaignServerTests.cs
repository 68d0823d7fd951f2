/*
 * Starts the local server in a temporary folder with a clock that the tests move, and speaks its
 * protocol over a plain TCP connection. Request sends one message and reads until the matching
 * answer comes, noting each purse the server reports on the way; At, Beat and Challenge build on
 * it. Rejection shows as null, so the tests compare nulls and the change of the purse. The
 * constructor logs in as a guest and loads the progress, which the tests rely on.
 */
using System.Net.Sockets;
using System.Text.Json;
using System.Text.Json.Nodes;
using GameHost;
using LocalServer;
using Xunit;

/// <summary>Requests of the campaign that the local server must reject, sent by a client without any checks of its own.</summary>
public sealed class CampaignServerTests : IDisposable
{
    private const int Progress = 300, Enter = 301, Claim = 302, Gift = 303, Visit = 304, Attack = 305, Sweep = 306;
    private const int Wish = 313, Jail = 322, Duty = 664;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly Clock clock = new();
    private readonly LocalServerHost host;
    private readonly TcpClient client;
    /// <summary>
    /// The balance the server reported last. Request updates it, so it is current after any request
    /// whose answers include the player's role.
    /// </summary>
    private (int Coins, int Gold) purse;

    public CampaignServerTests()
    {
        host = new LocalServerHost(folder, folder, clock);
        // Must precede the login below, since it changes the template from which a new player is
        // made. The expected gold in the wish tests starts from this 100.
        host.NewPlayer["role"]!["gold"] = 100;
        using var table = new HttpRequestMessage(HttpMethod.Post, host.AccountUrl) { Content = new StringContent("""{"action":"9"}""") };
        using var response = HttpConnectionPool.FileClient.Send(table);
        // The game port is not fixed; the account service names it in its response.
        client = new TcpClient("127.0.0.1", (int)JsonNode.Parse(response.Content.ReadAsStream())!["gamePort"]!) { NoDelay = true };
        Request(1, new { account = "guest" });
        Request(3);
        Request(Progress);
    }

    public void Dispose()
    {
        // The connection and the server end before their folder is deleted, as the server keeps
        // the player's file there.
        client.Dispose();
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Only_present_open_and_uncollected_nodes_pay()
    {
        var coins = purse.Coins;
        // Each of these must be refused, among them an id sent as text ("105"), a claim without a
        // battle and duties that are not open.
        Assert.All(
            [
                At(Gift, 999), At(Gift, 216), At(Gift, 101), At(Gift, 104), At(Gift, 120), At(Visit, 114), At(Sweep, 109), At(Enter, 121),
                Request(Gift, new { nodeId = "105" }), Request(Attack, new { battle = 103 }), Request(Attack, new { battle = 105 }),
                Request(Claim, new { result = "7,1", check = "" }), Request(Duty, new { dutyId = 12 }), Request(Duty, new { dutyId = 15 }),
            ],
            Assert.Null);
        Request(Attack, new { battle = 109 });
        // A battle has been started this time, so only the wrong check can be the reason for the
        // refusal.
        Assert.Null(Request(Claim, new { result = "7,1", check = "forged" }));
        Assert.Equal(coins, purse.Coins);

        Assert.Equal([true, false], [At(Gift, 105) is not null, At(Gift, 105) is not null]);
        Assert.Equal([true, false], [Beat(109), Beat(109)]);
        Assert.Equal(3, Enumerable.Range(0, 5).Count(_ => At(Sweep, 109) is not null));
        // Node 105 paid once. Node 109 paid for one victory and three accepted sweeps out of five,
        // hence the factor 4.
        Assert.Equal(coins + ServerTables.CoinsFromNodes(105) + 4 * ServerTables.CoinsFromNodes(109), purse.Coins);
    }

    [Fact]
    public void Expired_runs_must_be_restarted_and_monsters_pay_once()
    {
        // Beating 119 opens the gate 121, which the test above shows to be refused otherwise.
        Beat(119);
        Assert.Equal(2, (int)At(Enter, 121)!["floorObj"]!["baseID"]!);
        Assert.False(Beat(208));
        Assert.Equal([true, false], [At(Jail, 207) is not null, At(Jail, 207) is not null]);
        Assert.Equal([true, false], [Beat(208), Beat(208)]);
        // Eight minutes are enough to end the run that Jail has started, so the next monster
        // cannot be attacked until it is started again.
        clock.Now += TimeSpan.FromMinutes(8);
        Assert.False(Beat(209));

        var coins = purse.Coins;
        At(Jail, 207);
        // The tuple is evaluated from left to right, so the purse is read after the repeated
        // victory: it counts for the new run but pays nothing.
        Assert.Equal((true, coins), (Beat(208), purse.Coins));
        Assert.Null(At(Gift, 210));
        Assert.True(Beat(209));
        Assert.Equal([true, false], [At(Gift, 210) is not null, At(Jail, 207) is not null]);
    }

    [Fact]
    public void Late_victories_pay_but_do_not_complete_the_run()
    {
        Beat(119);
        At(Enter, 121);
        At(Jail, 207);
        Beat(208);
        var coins = purse.Coins;
        // The time passes between attack and claim, so the battle starts within the run and ends
        // after it.
        Assert.True(Beat(209, minutes: 8));
        Assert.Equal(coins + ServerTables.CoinsFromNodes(209), purse.Coins);
        Assert.Null(At(Gift, 210));
    }

    [Fact]
    public void Daily_duties_pay_once_per_day()
    {
        // A wish costs 10 gold and the daily duty returns 15, so the first of a day gains 5 and
        // the second loses 10. Loading the progress again must not renew the duty; a new day must.
        Assert.Equal([5, -10], [GoldOfWish(), GoldOfWish()]);
        Request(Progress);
        Assert.Equal(-10, GoldOfWish());
        clock.Now += TimeSpan.FromDays(1);
        Request(Progress);
        Assert.Equal(5, GoldOfWish());

        // A wish at any well completes the duty.
        Beat(119);
        At(Enter, 121);
        clock.Now += TimeSpan.FromDays(1);
        Request(Progress);
        Assert.Equal(5, GoldOfWish(well: 226));

        int GoldOfWish(int well = 102)
        {
            var before = purse.Gold;
            At(Wish, well);
            return purse.Gold - before;
        }
    }

    [Fact]
    public void Multiple_wishes_equal_single_ones_and_are_limited_by_gold()
    {
        const int all = 10;
        int[] tooMany = [0, -1, all + 1, int.MaxValue];
        Assert.All(tooMany, wishes => Assert.Null(Request(Wish, new { nodeId = 102, wishes })));
        var (coins, rules) = (purse.Coins, ServerTables.Read("rules.json")["well"]!);
        // Integer division raises the level after every wishesPerLevel wishes, up to highest. If
        // that were 4, wishes 0 to 3 would be level 1 and wish 4 level 2.
        var worth = Enumerable.Range(0, all).Sum(wish =>
            (int)rules["coinsPerLevel"]! * Math.Min(1 + wish / (int)rules["wishesPerLevel"]!, (int)rules["highest"]!));
        Assert.Equal(worth, (int)Request(Wish, new { nodeId = 102, wishes = all })!["coin"]!);
        // 100 gold less 10 wishes at 10, plus 15 for the daily duty, leaves 15. That is too little
        // for the two wishes tried next.
        Assert.Equal((coins + worth, 15), purse);
        Assert.Null(Request(Wish, new { nodeId = 102, wishes = 2 }));
    }

    [Fact]
    public void Coins_do_not_overflow_and_reported_soldiers_are_limited()
    {
        for (var lies = 0; lies < 3; lies++)
        {
            // Each of the three reports claims 9000 soldiers in 90 corps of its own, so limits per
            // report alone could still let the saved list grow.
            var soldiers = Enumerable.Range(0, 9000)
                .Select(i => new { camp = i % 4, corps = 1000 + lies * 100 + i % 90, kind = 1, hp = 1, maxHp = 1 });
            Assert.NotNull(Challenge("tower:1", winner: 2, soldiers));
        }

        var saved = JsonNode.Parse(File.ReadAllBytes(folder + "/guest.json"))!;
        Assert.InRange(saved["challenges"]!["tower"]!["soldiers"]!.AsArray().Count, 25, 2 * 12 * 25);
        // Only 10 coins fit below the largest int, so an unchecked addition of a larger reward
        // would turn the balance negative.
        saved["role"]!["coin"] = int.MaxValue - 10;
        File.WriteAllText(folder + "/guest.json", saved.ToJsonString());
        Challenge("arena:1", winner: 1, []);
        Assert.Equal(int.MaxValue, purse.Coins);
    }

    private JsonNode? At(int id, int node) => Request(id, new { nodeId = node });

    private JsonNode? Challenge(string battle, int winner, IEnumerable<object> soldiers)
    {
        var (result, check) = Dungeon.Result((int)Request(191, new { battle })!["battleRandom"]!, winner);
        return Request(192, new { result, check, soldiers });
    }

    private bool Beat(int node, int minutes = 0)
    {
        // False stands for a refused attack as well as for a refused claim.
        if (Request(Attack, new { battle = node }) is not { } battle)
            return false;
        clock.Now += TimeSpan.FromMinutes(minutes);
        var (result, check) = Dungeon.Victory((int)battle["battleRandom"]!);
        return Request(Claim, new { result, check }) is not null;
    }

    /// <summary>The content of the response; null if the request was rejected.</summary>
    private JsonNode? Request(int id, object? parameters = null)
    {
        var request = JsonSerializer.SerializeToUtf8Bytes(new { e = id, p = parameters });
        // The header is the length in four bytes followed by two more bytes, which in the other
        // direction are read as one byte and the zip flag.
        client.GetStream().Write([.. BitConverter.GetBytes(request.Length), 0, 0, .. request]);
        // Other messages can arrive before the answer, so reading goes on until one carries the
        // requested id. Zipped ones are consumed but not parsed.
        for (var input = new BinaryReader(client.GetStream()); ;)
        {
            var length = input.ReadInt32();
            _ = input.ReadByte();
            var isZipped = input.ReadBoolean();
            var bytes = input.ReadBytes(length);
            var message = isZipped ? null : JsonNode.Parse(bytes);
            // The role is the whole content of message 10 and a member of the content elsewhere.
            if (((int?)message?["e"] == 10 ? message["p"] : message?["p"]?["role"]) is { } role)
                purse = ((int)role["coin"]!, (int)role["gold"]!);
            // An accepted request without content yields an empty object, which keeps null for
            // rejections.
            if ((int?)message?["e"] == id)
                return (int)message["r"]! == 1 ? message["p"] ?? new JsonObject() : null;
        }
    }

    /// <summary>
    /// Time stands still unless a test moves it. Starting at nine in the morning keeps steps of a
    /// few minutes within the same day.
    /// </summary>
    private sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2030, 1, 1, 9, 0, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
