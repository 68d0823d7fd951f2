using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>One server message on its way to the data managers.</summary>
public sealed class NetMessageEvent : EventArgs
{
    /// <summary>−1 when the connection was lost.</summary>
    public int m_Id;
    public int m_Retcode;

    /// <summary>The content, normally a <see cref="JsonObject"/>; null when the message had none.</summary>
    public JsonNode? m_Obj;
}
