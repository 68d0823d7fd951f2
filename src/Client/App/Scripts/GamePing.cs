using System.Net.NetworkInformation;

namespace GameHost;

/// <summary>Asks a server how far away it is, one question at a time.</summary>
internal sealed class GamePing
{
    /// <summary>What the scripts are told while there is no answer.</summary>
    private const float NoAnswer = 4800f;

    private Task<PingReply>? ping;

    /// <summary>Asks, unless an answer is still awaited.</summary>
    public void Send(string address) => ping ??= Ask(address);

    /// <summary>The way there and back in milliseconds. Ends the question whether it was answered or not.</summary>
    public float Take()
    {
        var asked = ping;
        ping = null;
        return asked is { IsCompletedSuccessfully: true, Result.Status: IPStatus.Success } ? asked.Result.RoundtripTime : NoAnswer;
    }

    private static async Task<PingReply> Ask(string address)
    {
        using var sender = new Ping();
        return await sender.SendPingAsync(address);
    }
}
