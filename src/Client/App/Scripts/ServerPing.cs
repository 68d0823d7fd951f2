using System.Net.NetworkInformation;

namespace GameHost;

/// <summary>Measures the round-trip time to a server, with one ping at a time.</summary>
internal sealed class ServerPing
{
    /// <summary>Round-trip time, in milliseconds, that is reported if the server has not replied to the ping.</summary>
    private const float NoReplyMilliseconds = 4800f;

    private Task<PingReply>? ping;

    /// <summary>Sends a ping, unless the last is still in progress.</summary>
    public void Send(string address) => ping ??= SendPing(address);

    /// <summary>
    /// Returns the round-trip time of the last ping in milliseconds, or <see cref="NoReplyMilliseconds"/> if there is no reply yet. Then a
    /// new ping can be sent.
    /// </summary>
    public float ConsumeResult()
    {
        var finishedPing = ping;
        ping = null;
        return finishedPing is { IsCompletedSuccessfully: true, Result.Status: IPStatus.Success }
            ? finishedPing.Result.RoundtripTime
            : NoReplyMilliseconds;
    }

    private static async Task<PingReply> SendPing(string address)
    {
        using var sender = new Ping();
        return await sender.SendPingAsync(address);
    }
}
