using System.Text.Json;
using GameHost;

namespace Zaro;

/// <summary>A message of the game server: a JSON object with an id "e", a return code "r" and optional content "p".</summary>
internal readonly record struct ServerMessage(int Id, int ReturnCode, JsonElement Content)
{
    /// <summary>Message that the client itself puts into the queue when it has lost the connection to the server.</summary>
    public static ServerMessage ConnectionLost { get; } = new(-1, 1, JsonElement.Parse("{}"u8));

    /// <summary>
    /// True if this is the server's confirmation that the player has entered the game. From then on, all requests can be sent.
    /// </summary>
    public bool EntersGame => Id is 1 or 3 && ReturnCode == 1;

    /// <summary>
    /// Parses a server message from JSON, which may end with zero bytes. Throws if it is invalid; the exception can be of any type.
    /// </summary>
    public static ServerMessage Parse(ReadOnlySpan<byte> utf8)
    {
        var message = JsonText.ParseElement(utf8.TrimEnd((byte)0));
        message.TryGetProperty("p", out var content);
        return new ServerMessage(message.GetProperty("e").GetInt32(), message.GetProperty("r").GetInt32(), content);
    }
}
