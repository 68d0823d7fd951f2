/*
 * Checks how server messages and screen events pass through clientZaroApp to C# listeners and Lua
 * callbacks. Each test fires events by name and runs a frame so that the app handles them. Listen
 * fills the C# list, and the two Lua functions fill a Lua table of the same name. Listen also
 * notes how long the Lua table is at that moment, which makes the order between the two sides
 * visible.
 */
using System.Text;
using System.Text.Json.Nodes;
using GameHost;
using Lua;
using Xunit;
using Zaro;

public sealed class ClientHostTests : HeadlessGame
{
    private readonly LuaState lua = new(_ => null);
    private readonly clientZaroApp app;
    private readonly List<string> received = [];

    public ClientHostTests()
    {
        app = Host.Add<clientZaroApp>();
        Frames(1);
        lua.DoString("""
            received = {}
            function packet(id, code, content) received[#received + 1] = id .. ' ' .. code .. ' ' .. type(content) end
            function window(name, content)
              received[#received + 1] = name .. ' ' .. tostring(type(content) == 'table' and content.x or content)
            end
            """);
        app.SetNetPacketCall(lua.GetFunction("packet"));
        app.SetWindEventCall(lua.GetFunction("window"));
        foreach (var id in new[] { -1, 350, 9998, 11211, 12001 })
            EventManager.Instance.AddListener<NetMessageEvent>(id, Listen);
    }

    private string[] InScripts => [.. lua.GetTable("received")!.ToArray().Select(line => (string)line!)];

    public override void Dispose()
    {
        // The game goes first because its app may still hold callbacks into this Lua state.
        base.Dispose();
        lua.Dispose();
    }

    [Fact]
    public void Batched_messages_reach_listeners_before_scripts()
    {
        Receive(9998, 1, """{"350":{"privilege":{"curHero":7}},"x":1,"11211":{"code":"4"},"11212":{},"12001":{"fail":1},"12002":[]}""");
        // The last number counts the script calls so far. 350 reaches its listener before its own
        // script call (0), 11211 follows one call, and 12001 follows three because 11212 has no
        // listener but did reach the scripts.
        Assert.Equal(
            ["""350 1 {"heroInfo":{"curHero":7}} after 0""", """11211 4 {"code":"4"} after 1""", """12001 1 {"fail":1} after 3"""],
            received);
        Assert.Equal(["350 1 table", "11211 4 table", "11212 1 table", "12002 1 table"], InScripts);
        // The key x is no message number, and the listener for 12001 throws. Both are logged,
        // 12001 gets no script call, and 12002 is still delivered.
        Assert.Equal(["Message x", "Message 12001"], Logged.Select(entry => entry.Text[..entry.Text.IndexOf(" of")]));
    }

    [Fact]
    public void Single_messages_are_passed_on_unchanged()
    {
        Receive(9998, 0, """{"350":{}}""");
        Event.fireOut("onEventBackFromServer", -1, 1, JsonText.ParseElement("{}"u8));
        Frames(1);
        // Removes only the script callback, so 12001 shows up in the listener's list but not in
        // the Lua table.
        app.RemoveNetPacketCall();
        Receive(12001, 2, "null");
        Assert.Equal(["""9998 0 {"350":{}} after 0""", "-1 1 {} after 1", "12001 2 null after 2"], received);
        Assert.Equal(["9998 0 table", "-1 1 table"], InScripts);
    }

    [Fact]
    public void Screen_events_reach_scripts_as_plain_values()
    {
        // The Lua function prints content.x for tables, so 6 and 7 prove that the JSON object and
        // the C# object both arrive as tables.
        foreach (var argument in new object?[] { 5, "text", true, null, new JsonObject { ["x"] = 6 }, new Place { x = 7 } })
            Event.fireOut("onWindEventToLua", "MOVED", argument);
        Frames(1);
        Assert.Equal(["MOVED 5", "MOVED text", "MOVED true", "MOVED nil", "MOVED 6", "MOVED 7"], InScripts);
    }

    private void Receive(int id, int code, string content)
    {
        Event.fireOut("onEventBackFromServer", id, code, JsonText.ParseElement(Encoding.UTF8.GetBytes(content)));
        Frames(1);
    }

    private void Listen(NetMessageEvent message)
    {
        received.Add($"{message.m_Id} {message.m_Retcode} {JsonText.Write(message.m_Obj)} after {InScripts.Length}");
        if (message.m_Obj is JsonObject data && data.ContainsKey("fail"))
            throw new InvalidOperationException("This listener cannot take it.");
    }

    public sealed class Place
    {
        public int x;
    }
}
