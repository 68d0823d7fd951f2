using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>A server message as passed to the data managers.</summary>
public sealed class NetMessageEvent : EventArgs
{
    /// <summary>Message id; −1 if the connection was lost.</summary>
    public int m_Id;
    public int m_Retcode;

    /// <summary>Content of the message, normally a <see cref="JsonObject"/>; null if it has none.</summary>
    public JsonNode? m_Obj;
}
