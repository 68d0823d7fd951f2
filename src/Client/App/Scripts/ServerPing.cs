using System.Net.NetworkInformation;

namespace GameHost;

/// <summary>Measures the round-trip time to a server, with one ping at a time.</summary>
internal sealed class ServerPing
{
    /// <summary>Round-trip time that is reported while the server has not replied.</summary>
    private const float NoReplyMilliseconds = 4800f;

    private Task<PingReply>? ping;

    /// <summary>Sends a ping, unless the last is still in progress.</summary>
    public void Send(string address) => ping ??= SendPing(address);

    /// <summary>Returns the round-trip time in milliseconds, and ends the current ping, even if there has been no reply.</summary>
    public float ConsumeResult()
    {
        var finishedPing = ping;
        ping = null;
        return finishedPing is { IsCompletedSuccessfully: true, Result.Status: IPStatus.Success } ? finishedPing.Result.RoundtripTime
            : NoReplyMilliseconds;
    }

    private static async Task<PingReply> SendPing(string address)
    {
        using var sender = new Ping();
        return await sender.SendPingAsync(address);
    }
}
