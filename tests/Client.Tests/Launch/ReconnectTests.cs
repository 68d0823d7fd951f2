/*
 * Cuts the connection of a running game, lets its new attempts fail at a local listener, and
 * checks when the retry button appears and that it leads home again.
 */
using System.Net;
using System.Net.Sockets;
using System.Text.Json.Nodes;
using Engine;
using GameHost;
using Xunit;
using Zaro;

public sealed class ReconnectTests : IDisposable
{
    private const string Retry = "Connecting/retry";

    private readonly InstalledGame game = new(isUpdating: false);
    /// <summary>
    /// Port 0 lets the system choose a free port, which is known only after Start.
    /// </summary>
    private readonly TcpListener other = new(IPAddress.Loopback, 0);

    public void Dispose()
    {
        other.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Unreachable_game_servers_lead_to_a_retry_button()
    {
        game.StartToHome();
        other.Start();
        UsePort($"{((IPEndPoint)other.LocalEndpoint).Port}");
        ZaroClient.app!.OnDisconnected("test");
        var calls = 0;
        RealTime.RunUntil(() =>
        {
            // Closes each waiting connection at once, so that the attempt fails, and counts it.
            for (; other.Pending(); calls++)
                other.AcceptSocket().Dispose();
            return TestPlayerInput.CanTouch(Retry);
        });
        Assert.InRange(calls, 3, 4);

        TestPlayerInput.Touch(Retry);
        // Nobody accepts connections now, so the attempts get no answer: the button is still
        // missing after 10 seconds and is back after 32.
        Pass(seconds: 10f);
        Assert.False(TestPlayerInput.CanTouch(Retry));
        Pass(seconds: 22f);
        Assert.True(TestPlayerInput.CanTouch(Retry));

        UsePort("");
        TestPlayerInput.Touch(Retry);
        RealTime.RunUntil(() => TestPlayerInput.Find("Home") is not null);
    }

    private static void Pass(float seconds)
    {
        var end = Time.RealNow + seconds;
        RealTime.RunUntil(() => Time.RealNow >= end);
    }

    private static void UsePort(string port) => InstanceManager.Url.ParseServerJson(new JsonObject { ["gamePort"] = port });
}
