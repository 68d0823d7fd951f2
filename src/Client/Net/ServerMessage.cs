using System.Text.Json;
using GameHost;

namespace Zaro;

/// <summary>A message of the game server: a JSON object with its id "e", return code "r" and, sometimes, a content "p".</summary>
internal readonly record struct ServerMessage(int Id, int ReturnCode, JsonElement Content)
{
    /// <summary>Reported in place of a message when the connection is lost.</summary>
    public static ServerMessage Lost { get; } = new(-1, 1, JsonElement.Parse("{}"u8));

    /// <summary>The server let the player into the game.</summary>
    public bool EntersGame => Id is 1 or 3 && ReturnCode == 1;

    /// <summary>Any exception means that the text is no message. It may end in zeros.</summary>
    public static ServerMessage Parse(ReadOnlySpan<byte> utf8)
    {
        var message = JsonText.ParseElement(utf8.TrimEnd((byte)0));
        message.TryGetProperty("p", out var content);
        return new ServerMessage(message.GetProperty("e").GetInt32(), message.GetProperty("r").GetInt32(), content);
    }
}
