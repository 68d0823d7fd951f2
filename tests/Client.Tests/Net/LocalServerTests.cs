/*
 * Tests the local game server end to end, with a real ZaroClient and a LocalServerHost whose
 * update and player files lie in a temporary folder. LogIn asks the account address for the game's
 * host and port, connects and logs in as guest. Listener stores the latest message of each number
 * in `received` as its code and content, and Request and Await run frames until the wanted number
 * is there. Restart puts a new host on the same folder, so what a test sees afterwards was loaded
 * from disk.
 */
using System.Diagnostics;
using System.Net;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Engine;
using GameHost;
using LocalServer;
using Xunit;
using Zaro;

public sealed class LocalServerTests : HeadlessGame
{
    /// <summary>
    /// Must be the key with which the server checks battle results, or the victories signed below
    /// would be refused.
    /// </summary>
    private const long ResultKey = 5129884203716650931;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly Dictionary<int, string> received = [];
    private readonly ZaroClient client = new();
    private LocalServerHost host;

    public LocalServerTests()
    {
        OfferCorps("101, 201, 303, 401, 501");
        host = new LocalServerHost(Path.Combine(folder, "updates"), Path.Combine(folder, "players"));
        // Changes only what this host gives to new players. Restart builds its host without it, so
        // the coins seen after a restart come from the saved file.
        host.NewPlayer["role"]!["coin"] = 20_000;
        Event.registerOut("onEventBackFromServer", new Listener(received), nameof(Listener.Received));
    }

    public override void Dispose()
    {
        // Client and host stop before the folder is deleted, because the host keeps its files
        // there.
        client.destroy();
        host.Dispose();
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    [Fact]
    public void Clients_can_log_in_and_purchases_persist()
    {
        Directory.CreateDirectory(Path.Combine(folder, "players"));
        const string role = """{"id":1,"name":"甲","level":1,"coin":120,"gold":0}""";
        const string corps = """{"id":4,"baseId":101,"lv":1,"star":1,"soldier1Id":5,"soldier2Id":6}""";
        const string weapon = """{"id":8,"baseWeaponId":2,"lv":3,"star":1}""";
        // This save lacks fields that the server fills in at login: the assertions below expect
        // exp 0, energy 100 and the offered heroes 1 and 2. The weapon's star goes from 1 to 3,
        // the same as its level.
        File.WriteAllText(Path.Combine(folder, "players", "guest.json"),
            $$"""{"role":{{role}},"heroInfo":{"curHero":7,"herosList":[7]},"corps":[{{corps}}],"weapons":[{{weapon}}]}""");
        LogIn();
        client.SendClientCall(3);
        Await(3);
        // role[..^1] drops the closing brace so that the added fields can follow inside the same
        // object.
        Assert.Equal($"1 {{\"role\":{role[..^1]},\"exp\":0,\"energy\":100,\"curHero\":7}}}}", received[3]);
        Assert.Contains("\"350\":{\"privilege\":{\"curHero\":7,\"herosList\":[7,1,2]", received[9998]);
        Assert.Contains("\"lv\":3,\"star\":3}", received[9998]);

        // The first level costs 50 of the 120 coins and leaves 70. The next costs twice as much,
        // so the same request then gets code 3.
        client.SendClientCall(105, "corps", "4", "levels", 1);
        Await(105);
        Assert.Equal("1 none", received[105]);
        Assert.StartsWith("""1 {"type":3,"corpsItem":{"id":4,"baseId":101,"lv":2,""", received[103]);
        Assert.Equal("""1 {"coin":70,"gold":0,"curHero":7}""", received[10]);
        client.SendClientCall(105, "corps", "4", "levels", 1);
        // Sent last as a marker: once 77 is answered, the answer to the second 105 has arrived and
        // replaced the first.
        client.SendClientCall(77);
        Await(77);
        Assert.Equal("3 none", received[105]);

        Restart();
        client.SendClientCall(3);
        Await(3);
        Assert.Contains("\"coin\":70", received[3]);
    }

    [Fact]
    public void New_players_can_train_their_army()
    {
        var corps = Facade.AddManager<CorpsDataManager>(ManagerName.CorpsDataManager);
        var weapons = Facade.AddManager<WeaponDataManager>(ManagerName.WeaponDataManager);
        var role = Facade.AddManager<RoleDataManager>(ManagerName.RoleDataManager).getRoleData();
        // Passes the server's messages on to the managers above, whose data show what the client
        // has made of them.
        new SceneObject("ClientApp").Add<clientZaroApp>();
        Frames(1);
        LogIn();
        Request(3);
        // Of the five corps on offer, a new player starts with all but 303, which is recruited
        // next.
        Assert.Equal([101, 201, 401, 501], corps.getCanEmbattleCropsArg(0).Select(c => c.BaseId));

        Assert.Equal("1 none", Request(109, "baseId", 303));
        Assert.Equal("2 none", Request(109, "baseId", 303));
        var riders = corps.getCanEmbattleCropsArg(0).Last();
        Assert.Equal((303, 3031, 1), (riders.BaseId, corps.getSoldierDataById(riders.Soldier_1)!.BaseId, riders._skill_1_Value));
        // The first request forges the weapon and the second, identical one raises it to level 2.
        Assert.Equal("1 none", Request(155, "baseId", 2));
        Assert.Equal("1 none", Request(155, "baseId", 2));
        var bow = weapons.getListWeaponDataByBaseId(2)!;
        Assert.Equal((2, 2), (bow.Lv, bow.Star));
        // Hero 9 is not among the offered heroes 1, 2 and 7, so the current hero stays unchanged
        // until the next request.
        Assert.Equal("2 none", Request(351, "heroId", 9));
        Assert.Equal("1 none", Request(351, "heroId", 2));
        var weaponCosts = ServerTables.Rule("weapons/forge") + 2 * ServerTables.Rule("weapons/coinsPerLevel");
        var coins = 20_000 - ServerTables.Rule("corps/recruit") - weaponCosts;
        Assert.Equal((2, coins), (role.CurHero, role.Coin));

        // The corps is named twice but trained once: it goes from level 1 to 6, and the cost below
        // counts the five levels a single time.
        Assert.Equal("1 none", Train(5, riders.CorpsId, riders.CorpsId));
        // A huge number of levels is too expensive (3), while a negative number and an unknown
        // corps are invalid (2). The last list also names a valid corps, yet the coins checked
        // below show that nothing was charged.
        Assert.Equal(["3 none", "2 none", "2 none"],
            [Train(int.MaxValue, riders.CorpsId), Train(-1, riders.CorpsId), Train(1, riders.CorpsId, 7)]);
        coins -= (1 + 2 + 3 + 4 + 5) * ServerTables.Rule("corps/coinsPerLevel");
        Assert.Equal((6, 2, coins), (riders.Lv, riders._skill_1_Value, role.Coin));

        string Train(int levels, params int[] ids) => Request(105, "corps", string.Join(',', ids), "levels", levels);
    }

    [Fact]
    public void Cards_complete_an_army_with_the_types_that_it_lacks()
    {
        // Offers 50 corps of type 1, eight of type 2 and two each of types 3 to 5.
        OfferCorps(string.Join(',', Enumerable.Range(101, 50).Concat([.. Enumerable.Range(201, 8), 301, 302, 401, 402, 501, 502])));
        LogIn();
        Assert.StartsWith("1 {\"cards\"", Request(162, "count", 10));
        // The hundreds digit of baseId is the type. Type 1 makes up 50 of the 64 corps, so ten
        // evenly drawn cards would bring about eight of them; at most three shows that missing
        // types are preferred.
        var types = Regex.Matches(Request(102), "\"baseId\":(\\d)\\d\\d,").CountBy(corps => corps.Groups[1].Value).ToDictionary();
        Assert.InRange(types["1"], 1, 3);
    }

    [Fact]
    public void Victories_pay_once_and_need_a_valid_signature()
    {
        LogIn();
        Assert.Equal("2 none", Request(170, "battle", "unknown"));
        // Only the current stage can be begun. Stage 2 is too early here, and stage 1 is refused
        // further down once it has been won.
        Assert.Equal("2 none", Request(191, "battle", "arena:2"));
        Assert.Equal("2 none", End(winner: 1, Begin() + 1));
        // The result claims winner 1 but the signature was made for winner 2, so a defeat cannot
        // be turned into a victory.
        Assert.Equal("2 none", Request(192, "result", "55,1", "check", BattleResultSignature.Sign(55, 2, Begin(), 1, ResultKey)));
        // A correctly signed defeat is accepted but pays nothing.
        Assert.Equal("1 {}", End(winner: 2, Begin()));
        // The tuple is evaluated from left to right: guest begins the battle, then the connection
        // changes to another account, which must not be able to claim it.
        var (begun, _) = (Begin(), Request(1, "account", "other"));
        Assert.Equal("2 none", End(winner: 1, begun));
        Request(1, "account", "guest");
        var random = Begin();
        var (coin, gold) = (ServerTables.Rule("challenges/arena/coin"), ServerTables.Rule("challenges/arena/gold"));
        Assert.Equal($$"""1 {"coin":{{coin}},"gold":{{gold}}}""", End(winner: 1, random));
        // The same signed result is refused the second time, and the coins read after a new login
        // contain the reward only once.
        Assert.Equal("2 none", End(winner: 1, random));
        Assert.Equal("2 none", Request(191, "battle", "arena:1"));
        LogIn();
        Assert.Contains($"\"coin\":{20_000 + coin}", Request(3));

        // An answer is a one-digit code, a blank and the content, so [2..] leaves the JSON.
        int Begin() => JsonText.Parse(Request(191, "battle", "arena:1")[2..])!["battleRandom"].Int();

        string End(int winner, int random) =>
            Request(192, "result", $"55,{winner}", "check", BattleResultSignature.Sign(55, winner, random, 1, ResultKey));
    }

    [Fact]
    public void Defeated_monsters_respawn_when_too_many_lairs_are_empty()
    {
        // The test beats nine monsters, one more than may be missing. After the restart eight
        // lairs are still empty, and the lair of the first one beaten has a monster with a new id
        // at the end of the list.
        const int mostEmpty = 8;
        LogIn();
        var before = Monsters();
        Assert.Equal("2 none", Request(181, "monster", 5));
        foreach (var id in before.Take(mostEmpty + 1).Select(monster => monster.Id))
        {
            Request(181, "monster", id);
            var random = JsonText.Parse(Request(170, "battle", $"monster:{id}")[2..])!["battleRandom"].Int();
            Assert.StartsWith("1 {\"coin",
                Request(171, "result", "55,1", "check", BattleResultSignature.Sign(55, 1, random, 1, ResultKey)));
        }

        Restart();
        var after = Monsters();
        Assert.Equal(before[(mostEmpty + 1)..], after[..^1]);
        Assert.Equal(before[0].Place, after[^1].Place);
        Assert.DoesNotContain(before, monster => monster.Id == after[^1].Id);

        (int Id, string Place)[] Monsters() =>
            [.. JsonText.Parse(Request(180)[2..])!["monsters"]!.AsArray().Select(m => (m!["id"].Int(), $"{m["x"]} {m["z"]}"))];
    }

    [Fact]
    public void Unknown_ids_are_rejected_and_removed_corps_are_kept_aside()
    {
        LogIn();
        (int Id, string Key, object Value)[] nonsense =
        [
            (109, "baseId", -5), (109, "baseId", 999), (109, "baseId", "x"), (155, "baseId", -1),
            (160, "places", new string('x', 500_000)),
        ];
        // Unknown, negative, non-numeric and oversized values each get code 2, and the next line
        // checks that none of them cost coins.
        Assert.All(nonsense, request => Assert.Equal("2 none", Request(request.Id, request.Key, request.Value)));
        Assert.Contains("\"coin\":20000", Request(3));
        // The answer to request 3 brings message 160 along, which replaces the refusal that was
        // stored under this number.
        var places = received[160];

        OfferCorps("101, 401, 501");
        Restart();
        Assert.DoesNotContain("\"baseId\":201,", Request(102));
        Request(3);
        // The withdrawn corps leaves 0 in its place, and the other places stay the same.
        Assert.Equal(places.Replace("1004", "0"), received[160]);
        // Once 201 is on offer again the player has it back, so the server must have kept it while
        // it was withdrawn.
        OfferCorps("101, 201, 401, 501");
        Restart();
        Assert.Contains("\"baseId\":201,", Request(102));
    }

    [Fact]
    public void Saved_games_get_new_challenges_and_may_have_removed_ones()
    {
        LogIn();
        var file = $"{folder}/players/guest.json";
        var saved = JsonNode.Parse(File.ReadAllText(file))!;
        var challenges = saved["challenges"]!.AsObject();
        // Makes a save with progress in one challenge, another one missing and a third that the
        // server does not know.
        challenges["boss"]!["stage"] = 3;
        challenges.Remove("gate");
        challenges["maze"] = new JsonObject { ["stage"] = 4, ["best"] = 3 };
        File.WriteAllText(file, saved.ToJsonString());
        Restart();
        Request(3);
        var states = JsonNode.Parse(received[190][2..])!.AsObject();
        Assert.Equal(["arena", "tower", "boss", "gate"], states.Select(state => state.Key));
        Assert.Equal((3, 1), ((int)states["boss"]!["stage"]!, (int)states["gate"]!["stage"]!));
        // The unknown challenge is not sent to the client, but its progress stays in the file.
        Assert.Equal(4, (int)JsonNode.Parse(File.ReadAllText(file))!["challenges"]!["maze"]!["stage"]!);
    }

    /// <summary>
    /// Each case replaces what the pattern `whole` matches: a missing last brace, a file of another
    /// JSON type, a misspelled key, a fraction as an id, broken encoding, null entries, or text in
    /// place of a number.
    /// </summary>
    [Theory]
    [InlineData("}$", "")]
    [InlineData(".+", "[]")]
    [InlineData("\"coin\"", "\"cojn\"")]
    [InlineData("\"baseId\":303,", "\"baseId\":3.3,")]
    [InlineData("\"energy\"", "\"en\u00ffrgy\"")]
    [InlineData("\"places\":.", "$0null,")]
    [InlineData("\"stage\":1", "\"stage\":\"1\"")]
    [InlineData("^{", "{\"campaign\":{\"Done\":null},")]
    public void Damaged_player_files_fall_back_to_their_backup(string whole, string damaged)
    {
        var (file, leftover) = ($"{folder}/players/guest.json", $"{folder}/players/guest.json{Guid.NewGuid()}");
        LogIn();
        // The backup has to contain this purchase too, so it may not lag behind the last save.
        Request(109, "baseId", 303);
        File.WriteAllText(file, Regex.Replace(File.ReadAllText(file), whole, damaged), System.Text.Encoding.Latin1);
        File.WriteAllText(leftover, "{");
        File.SetLastWriteTimeUtc(leftover, DateTime.UnixEpoch);
        Restart();
        Assert.Contains("\"baseId\":303,", Request(102));
        Assert.False(File.Exists(leftover));
        // The damaged file is kept under another name, not overwritten.
        Assert.Single(Directory.GetFiles($"{folder}/players", "*.damaged-*"));
    }

    [Fact]
    public void Concurrent_connections_of_one_account_lose_no_data()
    {
        LogIn();
        // A second host on the same player folder must refuse to start while the first one runs.
        Assert.Throws<StartupException>(() => new LocalServerHost(folder + "/updates", folder + "/players"));
        using var other = new System.Net.Sockets.TcpClient("127.0.0.1", Servers()["gamePort"].Int());
        var (output, input) = (new BinaryWriter(other.GetStream()), new BinaryReader(other.GetStream()));
        void AskOther(int id, string parameters)
        {
            var request = System.Text.Encoding.UTF8.GetBytes($$"""{"e":{{id}},"p":{{parameters}}}""");
            // Four bytes of length and two zero bytes precede the JSON.
            output.Write([.. BitConverter.GetBytes(request.Length), 0, 0, .. request]);
            // ReadInt32 takes the length, so the two remaining header bytes are read with the
            // payload and then skipped. Messages with other numbers are dropped until the answer
            // comes.
            while (JsonNode.Parse(input.ReadBytes(input.ReadInt32() + 2).AsSpan(2))!["e"].Int() != id)
                continue;
        }

        AskOther(1, """{"account":"guest"}""");
        Request(109, "baseId", 303);
        // Each connection buys something for the same account. If either saved its own stale copy,
        // one purchase would be missing after the restart.
        AskOther(155, """{"baseId":2}""");
        Restart();
        Assert.Contains("\"baseId\":303,", Request(102));
        Assert.Contains("\"baseWeaponId\":2,", Request(150));
    }

    [Fact]
    public void Update_server_serves_only_its_folder()
    {
        Directory.CreateDirectory(Path.Combine(folder, "updates", "res"));
        File.WriteAllText(Path.Combine(folder, "updates", "res", "a.txt"), "content");
        File.WriteAllText(Path.Combine(folder, "secret.txt"), "secret");
        var updates = Servers()["updateUrl"].Text();
        Assert.Equal("content", HttpConnectionPool.FileClient.GetStringAsync(updates + "res/a.txt").Result);
        // One file does not exist, and the other two names try in encoded form to climb to
        // secret.txt beside the served folder.
        foreach (var name in new[] { "b.txt", "..%2Fsecret.txt", "%2e%2e/secret.txt" })
            Assert.Equal(HttpStatusCode.NotFound, HttpConnectionPool.FileClient.GetAsync(updates + name).Result.StatusCode);
    }

    [Fact]
    public void The_program_ignores_its_terminal_and_ends_with_its_input()
    {
        string[] command = [typeof(LocalServerHost).Assembly.Location, folder, Path.Combine(folder, "others")];
        using var program = Process.Start(
            new ProcessStartInfo("dotnet", command) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        // Waiting for the printed address makes sure that the server is up before the signals are
        // sent.
        Assert.StartsWith("http://127.0.0.1:", program.StandardOutput.ReadLine());
        foreach (var signal in (string[])["-INT", "-HUP"])
            Process.Start("kill", [signal, $"{program.Id}"]).WaitForExit();
        program.StandardInput.Close();
        program.WaitForExit();
        // A process ended by one of the signals would not exit with 0, so this shows that closing
        // the input ended it.
        Assert.Equal(0, program.ExitCode);
    }

    [Fact]
    public void Stalled_clients_do_not_block_the_server()
    {
        var address = new Uri(host.AccountUrl);
        // Each of the 200 connections announces a body of 900 MB and then sends none of it, while
        // an ordinary request must still be answered.
        var silent = Enumerable.Range(0, 200).Select(_ => new System.Net.Sockets.TcpClient(address.Host, address.Port)).ToList();
        silent.ForEach(client =>
            client.GetStream().Write("POST / HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Length: 900000000\r\n\r\n"u8));
        Assert.Equal("0", Servers()["code"].Text());
        // The server has to cut the connection before it has taken the whole announced body, which
        // makes a write fail here.
        Assert.Throws<IOException>(() =>
        {
            for (var megabytes = 0; megabytes < 900; megabytes++)
                silent[0].GetStream().Write(new byte[1_000_000]);
        });
        silent.ForEach(client => client.Dispose());
    }

    [Fact]
    public void Idle_connections_make_room_for_players_and_never_displace_one()
    {
        var port = Servers()["gamePort"].Int();
        var idle = Connect();
        LogIn();
        idle = [.. idle, .. Connect()];
        // Sent without a new login, so the answer shows that the player's connection outlived the
        // 100 idle ones opened after it.
        Assert.StartsWith("1 {\"role\"", Request(3));
        idle.ForEach(connection => connection.Dispose());

        List<System.Net.Sockets.TcpClient> Connect() =>
            [.. Enumerable.Range(0, 100).Select(_ => new System.Net.Sockets.TcpClient("127.0.0.1", port))];
    }

    [Fact]
    public void A_connection_that_ends_within_a_request_is_no_failure()
    {
        using var leaving = new System.Net.Sockets.TcpClient("127.0.0.1", Servers()["gamePort"].Int());
        var stream = leaving.GetStream();
        // The header announces two bytes but only one follows before the sending side is closed.
        stream.Write([2, 0, 0, 0, 0, 0, (byte)'{']);
        leaving.Client.Shutdown(System.Net.Sockets.SocketShutdown.Send);
        // The server closes its side as well, without an answer.
        Assert.Equal(-1, stream.ReadByte());
        Assert.DoesNotContain(Logged, entry => entry.Level == LogLevel.Error);
    }

    /// <summary>
    /// A folder in the place of the player file or of its .good copy makes saving fail, and so does
    /// a link to nowhere in place of the whole player folder.
    /// </summary>
    [Theory]
    [InlineData("guest.json", true)]
    [InlineData("guest.json.good", true)]
    [InlineData("", false)]
    public void Save_failures_are_reported_and_undone(string name, bool isFolder)
    {
        LogIn();
        // For the empty name this removes the final slash, so that the player folder itself is
        // moved aside.
        var location = $"{folder}/players/{name}".TrimEnd('/');
        Directory.Move(location, folder + "/aside");
        if (isFolder)
            Directory.CreateDirectory(location);
        else
            File.CreateSymbolicLink(location, "/nowhere");
        Assert.Equal("4 none", Request(109, "baseId", 303));
        // Message 103 tells the client of a changed corps, so a purchase that could not be saved
        // must not send one.
        Assert.DoesNotContain(103, received.Keys);
        Restart();
        Assert.Equal("4 none", received[1]);

        if (isFolder)
            Directory.Delete(location);
        else
            File.Delete(location);
        Directory.Move(folder + "/aside", location);
        LogIn();
        Assert.Contains("\"coin\":20000", Request(3));
        // Code 1, and not the 2 that a corps already owned would get, shows that the failed
        // purchase left nothing behind.
        Assert.Equal("1 none", Request(109, "baseId", 303));
    }

    private void OfferCorps(string ids) =>
        TestPackage.Write(folder + "/updates/tables.json", $$"""{"corps":[{{ids}}],"heroes":[1,2,7],"weapons":[2]}""");

    private void Restart()
    {
        // The old host must be gone first, since two hosts cannot share one player folder.
        host.Dispose();
        host = new LocalServerHost(folder + "/updates", folder + "/players");
        LogIn();
    }

    private JsonObject Servers()
    {
        HTTPResponse? response = null;
        var request = new HttpData(host.AccountUrl) { method = "POST" };
        request.AddPostData("action", "9");
        new HTTPRequest(request, answer => response = answer).Start();
        FramesUntil(() => response is not null);
        return (JsonObject)JsonText.Parse(response!.GetResponseText())!;
    }

    private void LogIn()
    {
        // Otherwise messages from an earlier session could pass for answers of the new one.
        received.Clear();
        var table = Servers();
        client.ConnectServer(table["gameHost"].Text(), table["gamePort"].Int());
        // Requests may be sent only after IsConnecting has returned true.
        FramesUntil(client.IsConnecting);
        client.SendClientCall(1, "account", "guest");
        Await(1);
    }

    /// <summary>Sends a request and returns the server's response with its code.</summary>
    private string Request(int id, params object[] parameters)
    {
        received.Remove(id);
        client.SendClientCall(id, parameters);
        Await(id);
        return received[id];
    }

    private void Await(int id)
    {
        // Callers send first and then wait, so this relies on answers being delivered only while
        // the loop below processes events. An older answer with the same number must not end the
        // wait.
        received.Remove(id);
        FramesUntil(() =>
        {
            Event.processOutEvents();
            return received.ContainsKey(id);
        });
    }

    private sealed class Listener(Dictionary<int, string> received)
    {
        /// <summary>
        /// A message without content becomes "none", so "1 none" is code 1 with nothing attached.
        /// </summary>
        public void Received(int id, int code, JsonElement content) =>
            received[id] = $"{code} {(content.ValueKind == JsonValueKind.Undefined ? "none" : JsonText.Write(content.ToNode()))}";
    }
}
