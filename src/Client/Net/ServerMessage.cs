using System.Text.Json;
using GameHost;

namespace Zaro;

/// <summary>A message of the game server: a JSON object with an id "e", a return code "r" and optional content "p".</summary>
internal readonly record struct ServerMessage(int Id, int ReturnCode, JsonElement Content)
{
    /// <summary>Message that the client itself creates when the connection is lost.</summary>
    public static ServerMessage ConnectionLost { get; } = new(-1, 1, JsonElement.Parse("{}"u8));

    /// <summary>Whether this message means that the player has entered the game.</summary>
    public bool EntersGame => Id is 1 or 3 && ReturnCode == 1;

    /// <summary>Parses a message, which may be padded with zeros at the end. Throws any exception if it is invalid.</summary>
    public static ServerMessage Parse(ReadOnlySpan<byte> utf8)
    {
        var message = JsonTextConverter.ParseElement(utf8.TrimEnd((byte)0));
        message.TryGetProperty("p", out var content);
        return new ServerMessage(message.GetProperty("e").GetInt32(), message.GetProperty("r").GetInt32(), content);
    }
}
