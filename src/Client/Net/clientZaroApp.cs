using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using Lua;
using Zaro;

namespace GameHost;

/// <summary>
/// Dispatches server messages: first to the data managers that listen on <see cref="EventManager"/>, then to scripts, which therefore
/// always see updated data. Component of an object in the first scene.
/// </summary>
public sealed class clientZaroApp : ZaroMain
{
    /// <summary>Id of a message that contains several others, as an object with their ids as keys.</summary>
    private const int BatchId = 9998;
    private const int CodedId = 11211;

    /// <summary>Index of the scene that is loaded after the start of the game. From there on, scripts control the game.</summary>
    internal const int FirstScene = 3;

    private LuaFunction? connectStateCall;
    private LuaFunction? netPacketCall;
    private LuaFunction? windEventCall;

    protected override void OnFirstFrame()
    {
        Event.registerIn("onResourceInitFinish", this, nameof(onResourceInitFinish));
        Event.registerOut("onConnectStatus", this, nameof(onConnectStatus));
        Event.registerOut("onEventBackFromServer", this, nameof(onEventBackFromServer));
        Event.registerOut(GameToScreenEventSender.OutEventName, this, nameof(onWindEventToLua));
    }

    public void SetConnectStateCall(LuaFunction? f) => ReplaceCallback(ref connectStateCall, f);

    public void SetNetPacketCall(LuaFunction? f) => ReplaceCallback(ref netPacketCall, f);

    public void SetWindEventCall(LuaFunction? f) => ReplaceCallback(ref windEventCall, f);

    public void RemoveConnectStateCall() => ReplaceCallback(ref connectStateCall, null);

    public void RemoveNetPacketCall() => ReplaceCallback(ref netPacketCall, null);

    public void RemoveWindEventCall() => ReplaceCallback(ref windEventCall, null);

    public void onResourceInitFinish()
    {
        initZaroClient();
        Facade.AddManager<LevelManager>(ManagerName.Level).LoadLevel(FirstScene, null, bNeedLoading: false, isReLoading: false);
    }

    public void onConnectStatus(bool bSuccess) => connectStateCall?.Notify(bSuccess);

    public void onEventBackFromServer(int eventid, int retcode, JsonElement result)
    {
        if (eventid != BatchId || retcode != 1)
        {
            fireServerEvent(eventid, retcode, result);
            return;
        }
        foreach (var member in result.EnumerateObject())
        {
            try
            {
                DeliverMember(int.Parse(member.Name, CultureInfo.InvariantCulture), member.Value);
            }
            catch (Exception exception)
            {
                Log.Failure($"Message {member.Name} of a batch was not fully processed", exception);
            }
        }
    }

    /// <summary>Dispatches one message. Scripts can call it too.</summary>
    public void fireServerEvent(int eventid, int retcode, JsonElement result)
    {
        EventManager.Instance.Send(eventid, new NetMessageEvent { m_Id = eventid, m_Retcode = retcode, m_Obj = result.ToNode() });
        netPacketCall?.Notify(eventid, retcode, result);
    }

    public void onWindEventToLua(string eventid, object? obj) => windEventCall?.Notify(eventid, ToScriptValue(obj));

    private void DeliverMember(int id, JsonElement content)
    {
        if (id == ServerMessageIds.Heroes)
            fireServerEvent(id, 1, ConvertBatchedHeroes(content));
        else
            fireServerEvent(id, id == CodedId ? content.GetProperty("code").ToNode().Int() : 1, content);
    }

    /// <summary>
    /// Converts the message about the player's heroes from the form that it has inside a batch to the form in which it is sent alone. Only
    /// the key of the heroes differs.
    /// </summary>
    private static JsonElement ConvertBatchedHeroes(JsonElement content)
    {
        content.TryGetProperty("privilege", out var heroes);
        return JsonSerializer.SerializeToElement(new JsonObject { ["heroInfo"] = heroes.ToNode() });
    }

    /// <summary>
    /// Converts the value of an event for scripts: records become JSON objects, and numbers, texts and JSON stay unchanged.
    /// </summary>
    private static object? ToScriptValue(object? value) =>
        value is null or string or JsonNode || value.GetType().IsPrimitive ? value : RecordJsonSerializer.ToTree(value);

    private static void ReplaceCallback(ref LuaFunction? held, LuaFunction? next)
    {
        held?.Dispose();
        held = next;
    }
}
