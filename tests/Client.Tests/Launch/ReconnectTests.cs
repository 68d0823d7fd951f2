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
    private readonly TcpListener other = new(IPAddress.Loopback, 0);

    public void Dispose()
    {
        other.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_server_that_hangs_up_stays_silent_or_has_no_port_ends_in_a_button_that_helps()
    {
        game.StartToHome();
        other.Start();
        UsePort($"{((IPEndPoint)other.LocalEndpoint).Port}");
        ZaroClient.app!.OnDisconnected("test");
        var calls = 0;
        RealTime.Until(() =>
        {
            for (; other.Pending(); calls++)
                other.AcceptSocket().Dispose();
            return Finger.CanTouch(Retry);
        });
        Assert.InRange(calls, 3, 4);

        Finger.Touch(Retry);
        Pass(seconds: 10f);
        Assert.False(Finger.CanTouch(Retry));
        Pass(seconds: 22f);
        Assert.True(Finger.CanTouch(Retry));

        UsePort("");
        Finger.Touch(Retry);
        RealTime.Until(() => Finger.Find("Home") is not null);
    }

    private static void Pass(float seconds)
    {
        var end = Time.RealNow + seconds;
        RealTime.Until(() => Time.RealNow >= end);
    }

    private static void UsePort(string port) => InstanceManager.Url.ParseServerJson(new JsonObject { ["gamePort"] = port });
}
