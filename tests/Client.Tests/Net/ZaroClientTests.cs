/*
 * Runs a ZaroClient against a GameServerStub on the local machine and compares what the client
 * reports or sends with exact texts. The Listener turns each connection or message event into a
 * line of the shared list "events", which happens only while Event.processOutEvents runs on the
 * test's thread. Most tests call Connect, let the server send frames, and use Wait to run the game
 * until enough lines have arrived. Tests that connect repeatedly must clear the list before each
 * round, as Wait counts all lines in it. HoldsMessage skips the network and gives bytes directly
 * to a MessageFrameReader.
 */
using System.Buffers;
using System.Text.Json;
using System.Text.Json.Nodes;
using GameHost;
using Lua;
using Xunit;
using Zaro;

public sealed class ZaroClientTests : HeadlessGame
{
    private readonly GameServerStub server = new();
    private readonly ZaroClient client = new();
    private readonly List<string> events = [];

    public ZaroClientTests()
    {
        var listener = new Listener(events);
        Event.registerOut("onConnectStatus", listener, nameof(listener.Connected));
        Event.registerOut("onEventBackFromServer", listener, nameof(listener.Received));
    }

    public override void Dispose()
    {
        client.destroy();
        server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Messages_arrive_complete_and_in_order_for_any_packet_split()
    {
        Connect();
        var split = GameServerStub.Frame("""{"e":9,"r":0,"p":"中 😀"}""", zipped: true);
        // The third frame arrives in pieces cut at bytes 6 and 20, the first of them right behind
        // two whole messages. The second message ends in two zero characters, which must not spoil
        // its JSON.
        server.Send(GameServerStub.Frame("""{"e":7,"r":1}"""), GameServerStub.Frame("{\"e\":8,\"r\":2,\"p\":[1,2]}\0\0"), split[..6]);
        Wait(3);
        server.Send(split[6..20]);
        // Gives the client time to read the incomplete piece on its own before the rest follows.
        Frames(3);
        server.Send(split[20..]);
        Wait(4);
        Assert.Equal(["connected", "7 1 none", "8 2 [1,2]", "9 0 \"中 😀\""], events);
    }

    [Fact]
    public void Invalid_data_closes_the_connection_once()
    {
        // The first three streams announce a bad length but bring no such content, so the client
        // has to give up on the length alone instead of waiting. The last one is small on the wire
        // and grows to 70 MB when unpacked.
        byte[][] streams =
        [
            GameServerStub.Header(-1), GameServerStub.Header(int.MaxValue), GameServerStub.Header(100 * 1024 * 1024),
            GameServerStub.Frame("[1]"), GameServerStub.Frame("{"), GameServerStub.Frame("""{"r":1}"""),
            GameServerStub.Frame("""{"e":"7","r":1}"""),
            GameServerStub.Frame([0xFF, 0xFE, 0x22], zipped: false), GameServerStub.Frame([1, 2, 3], zipped: true),
            GameServerStub.Frame(GameServerStub.Zip(new byte[70 * 1024 * 1024]), zipped: true),
        ];
        foreach (var bytes in streams)
        {
            events.Clear();
            Connect();
            server.Send(bytes, [0]);
            Wait(2);
            // A second report of the same loss would appear here and break the comparison.
            Event.processOutEvents();
            Assert.Equal(["connected", "-1 1 {}"], events);
            Assert.False(client.IsConnecting());
        }
    }

    [Fact]
    public void Flooding_servers_are_disconnected()
    {
        Connect();
        byte[][] frames = [.. Enumerable.Repeat(GameServerStub.Frame("""{"e":7,"r":1}"""), 1000)];
        var flood = Task.Run(() =>
        {
            while (true)
                server.Send(frames);
        });
        // Unlike Wait, this condition processes no events, so messages pile up undelivered. The
        // sending loop has no exit except an exception, so a faulted task means that the
        // connection is gone.
        FramesUntil(() => flood.IsFaulted);
        FramesUntil(() =>
        {
            Event.processOutEvents();
            return events.LastOrDefault() == "-1 1 {}";
        });
        // The client thus stops at about 10,000 waiting events; the count includes "connected" and
        // the final loss.
        Assert.InRange(events.Count, 10_000, 10_010);
    }

    [Fact]
    public void Random_bytes_and_damaged_payloads_are_never_accepted()
    {
        // The fixed seed repeats the same bytes in every run, so a failure can be reproduced.
        var random = new Random(1);
        var zipped = GameServerStub.Frame("{\"e\":7,\"r\":1,\"p\":[1,2,3,4,5,6,7,8,9]}", zipped: true);
        // Shows that the intact frame is readable; without this, the rejections below would prove
        // nothing.
        Assert.True(HoldsMessage(zipped));
        for (var round = 0; round < 10_000; round++)
            Assert.False(HoldsMessage(round % 2 == 0 ? Noise(random) : Damage(zipped, random)));
    }

    [Fact]
    public void Refused_connections_are_reported_as_failed_not_lost()
    {
        // Once the server is disposed, nothing listens on its port. Dispose runs a second time
        // after the test, which the stub has to allow.
        var port = server.Port;
        server.Dispose();
        client.ConnectServer("127.0.0.1", port);
        Wait(1);
        client.OnDisconnected("again");
        Event.processOutEvents();
        Assert.Equal(["failed"], events);
    }

    [Fact]
    public void Old_connections_report_nothing_after_a_reconnect()
    {
        using var next = new GameServerStub();
        using var silent = new GameServerStub();
        for (var round = 0; round < 50; round++)
        {
            events.Clear();
            // Even rounds leave behind a connection with 100 messages under way, odd rounds one
            // that the server never accepted. No events are processed before the next
            // ConnectServer, so reports already queued must be dropped too.
            client.ConnectServer("127.0.0.1", round % 2 == 0 ? server.Port : silent.Port);
            if (round % 2 == 0)
            {
                server.Accept();
                server.Send([.. Enumerable.Repeat(GameServerStub.Frame("""{"e":1,"r":1}"""), 100)]);
            }
            client.ConnectServer("127.0.0.1", next.Port);
            next.Accept();
            next.Send(GameServerStub.Frame("""{"e":2,"r":1}"""));
            Wait(2);
            Assert.Equal(["connected", "2 1 none"], events);
        }
    }

    [Fact]
    public void Requests_are_queued_until_the_player_has_entered()
    {
        client.SendClientCall(1, "lost", 1);
        // Call 1 is lost without a connection, but call 20 is kept. Its later repetition replaces
        // the parameters and keeps its place, so it is sent before 30 with "a" as 2.
        client.SendClientCall(20, "a", 1);
        Connect();
        client.SendClientCall(5);
        client.SendClientCall(30, "b", 1);
        client.SendClientCall(20, "a", 2);
        client.SendRequestToCache();
        Assert.Equal("""{"e":5,"c":1}""", server.Receive());
        // Neither message 3 with "r" 0 nor message 2 with "r" 1 counts as entering, so call 40
        // still lines up behind 20 and 30.
        server.Send(GameServerStub.Frame("""{"e":3,"r":0}"""), GameServerStub.Frame("""{"e":2,"r":1}"""));
        Wait(3);
        client.SendClientCall(40);
        server.Send(GameServerStub.Frame("""{"e":3,"r":1}"""));
        Wait(4);
        client.SendRequestToCache();
        Assert.Equal("""{"e":20,"c":2,"p":{"a":2}}""", server.Receive());
        Assert.Equal("""{"e":30,"c":3,"p":{"b":1}}""", server.Receive());
        Assert.Equal("""{"e":40,"c":4}""", server.Receive());
    }

    [Fact]
    public void Script_values_are_converted_to_request_parameters()
    {
        using var lua = new LuaState(_ => null);
        lua.DoString("list = {1, 'a', {x = 2, 7.5, ok = true, sub = {y = '中'}}, true, 3.5}; loops = {{}}; loops[1].again = loops[1]");
        Connect();
        client.SendClientCall(4, "odd");
        client.SendClientCall(4, "k", 1.0, "gone", null);
        client.SendClientCall(4, "flag", true);
        // A table that contains itself must end in an exception that can be caught, since a real
        // stack overflow would end the whole test process.
        Assert.Throws<InsufficientExecutionStackException>(() => client.SendClientCall(4, "loops", lua.GetTable("loops")));
        client.SendClientCall(4, "hp", 2.5, "mp", 3.5, "list", lua.GetTable("list"));
        var request = (JsonObject)JsonText.Parse(server.Receive())!;
        // This is the first request to arrive, yet it has number 4: three of the four rejected
        // calls before it used up a number.
        Assert.Equal(4, request.Required<int>("c"));
        // Halves are rounded to the even neighbour: 2.5 gives 2, while 3.5 gives 4 and 7.5 gives
        // 8. Booleans inside tables are left out without a log entry, and a table with named
        // entries becomes an object with its index 1 as the key "1".
        Assert.Equal("""{"hp":2,"mp":4,"list":[1,"a",{"1":8,"sub":{"y":"中"},"x":2},4]}""", JsonText.Write(Sorted(request["p"]!)));
        Assert.Equal(["参数个数不正确，应为2的整数倍", "4 param is null : 2", "不支持的数据对象类型 Boolean"], Logged.Select(entry => entry.Text));
    }

    /// <summary>Without a message the reader waits for more bytes or throws; the client ends the connection in both cases.</summary>
    private static bool HoldsMessage(byte[] stream)
    {
        var bytes = new ReadOnlySequence<byte>(stream);
        try
        {
            // A new reader for each stream keeps leftovers of one from affecting the next.
            return new MessageFrameReader().TryRead(ref bytes, out _);
        }
        catch (Exception)
        {
            return false;
        }
    }

    /// <summary>Random bytes, half of them with a plausible length, so that the payload is read too.</summary>
    private static byte[] Noise(Random random)
    {
        var bytes = new byte[random.Next(1, 60)];
        random.NextBytes(bytes);
        // The announced length is at most bytes.Length - 7: for 20 bytes it is 0 to 13.
        if (bytes.Length > 6 && random.Next(2) == 0)
            GameServerStub.Header(random.Next(bytes.Length - 6), zipped: random.Next(2) == 0).CopyTo(bytes, 0);
        return bytes;
    }

    /// <summary>Changes one byte of the compressed content, but never the last, which can contain unused bits.</summary>
    private static byte[] Damage(byte[] frame, Random random)
    {
        byte[] damaged = [.. frame];
        // The mask is 1 to 255, never 0, so the byte really changes.
        damaged[random.Next(16, frame.Length - 9)] ^= (byte)random.Next(1, 256);
        return damaged;
    }

    /// <summary>Sorts the entries of a table, since Lua tables have no order.</summary>
    private static JsonNode Sorted(JsonNode node)
    {
        var entries = ((JsonObject)node["list"]![2]!).OrderBy(entry => entry.Key, StringComparer.Ordinal);
        // A JsonNode can have only one parent, so the values are cloned before they go into the
        // new object.
        node["list"]![2] = new JsonObject(entries.Select(entry => KeyValuePair.Create(entry.Key, entry.Value?.DeepClone())));
        return node;
    }

    private void Connect()
    {
        client.ConnectServer("127.0.0.1", server.Port);
        server.Accept();
        Wait(1);
    }

    /// <summary>
    /// The count is a total since the last Clear and includes "connected". More lines than
    /// requested may arrive, so tests compare the whole list afterwards.
    /// </summary>
    private void Wait(int count) => FramesUntil(() =>
    {
        Event.processOutEvents();
        return events.Count >= count;
    });

    private sealed class Listener(List<string> events)
    {
        public void Connected(bool success) => events.Add(success ? "connected" : "failed");

        /// <summary>
        /// A message without content has an undefined element, for which GetRawText would throw.
        /// </summary>
        public void Received(int id, int code, JsonElement content) =>
            events.Add($"{id} {code} {(content.ValueKind == JsonValueKind.Undefined ? "none" : content.GetRawText())}");
    }
}
