using System.Net.NetworkInformation;

namespace GameHost;

/// <summary>Asks a server how far away it is, one question at a time.</summary>
internal sealed class ServerPing
{
    /// <summary>What the scripts are told while there is no answer.</summary>
    private const float NoReplyMilliseconds = 4800f;

    private Task<PingReply>? ping;

    /// <summary>Asks, unless an answer is still awaited.</summary>
    public void Send(string address) => ping ??= SendPing(address);

    /// <summary>The way there and back in milliseconds. Ends the question whether it was answered or not.</summary>
    public float TakeResult()
    {
        var asked = ping;
        ping = null;
        return asked is { IsCompletedSuccessfully: true, Result.Status: IPStatus.Success } ? asked.Result.RoundtripTime
            : NoReplyMilliseconds;
    }

    private static async Task<PingReply> SendPing(string address)
    {
        using var sender = new Ping();
        return await sender.SendPingAsync(address);
    }
}
