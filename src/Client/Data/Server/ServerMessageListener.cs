using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>How the managers of the player's data hear the server.</summary>
internal static class ServerMessageListener
{
    private const int Accepted = 1;

    public static void Listen(int id, Action<JsonObject> handler) =>
        EventManager.Instance.AddListener<NetMessageEvent>(id, message => HandleIfAccepted(message, handler));

    /// <summary>Hands the payload of an accepted message to the handler; refusals change nothing.</summary>
    public static void HandleIfAccepted(NetMessageEvent? message, Action<JsonObject> handler)
    {
        if (message is { m_Retcode: Accepted })
            handler((JsonObject)message.m_Obj!);
    }
}
