using System.Text.Json.Nodes;
using GameHost;

/// <summary>A game with scripts, whose server messages come from the test.</summary>
public abstract class DataTestGame : HeadlessGame
{
    /// <summary>Runs Lua code, which defines configuration modules or checks them.</summary>
    protected static void Script(string text) => InstanceManager.Lua.DoString(text);

    /// <summary>Delivers a server message, written in JSON with single quotes.</summary>
    protected static void Receive(int id, string json, int code = 1) => EventManager.Instance.Send(
        id, new NetMessageEvent { m_Id = id, m_Retcode = code, m_Obj = JsonText.Parse(json.Replace('\'', '"')) as JsonObject });
}
