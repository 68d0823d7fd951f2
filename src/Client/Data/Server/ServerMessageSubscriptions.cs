using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>Subscribes the managers of the player's data to server messages.</summary>
internal static class ServerMessageSubscriptions
{
    private const int Accepted = 1;

    public static void Listen(int id, Action<JsonObject> handler) =>
        EventManager.Instance.AddListener<NetMessageEvent>(id, message => HandleIfAccepted(message, handler));

    /// <summary>Passes a server message's content to the handler, unless the message reports an error.</summary>
    public static void HandleIfAccepted(NetMessageEvent? message, Action<JsonObject> handler)
    {
        if (message is { m_Retcode: Accepted })
            handler((JsonObject)message.m_Obj!);
    }
}
