using System.Text.Json;
using Engine;
using GameHost;
using Zaro;
using Event = Zaro.Event;

/// <summary>
/// Queues server messages between the connection and the game, so that the frame in which a response arrives does not depend on the
/// machine: it is the one after the request, unless <see cref="Stall"/> delays it.
/// </summary>
internal sealed class DelayedConnection : Component
{
    private const string Arrival = nameof(clientZaroApp.onEventBackFromServer);
    private const int Lost = -1;

    /// <summary>A request that the server rejects, after it has answered all earlier ones.</summary>
    private const int Echo = 0;

    private Queue<(int Id, int Code, JsonElement Content)> inFlight = [];
    private clientZaroApp receiver = null!;
    private bool hasEchoed;
    private int stalledFrames;

    public void Stall(int frames) => stalledFrames = frames;

    public void Enqueue(int id, int code, JsonElement content)
    {
        if (id == Echo)
            hasEchoed = true;
        else if (id == Lost)
            receiver.onEventBackFromServer(id, code, content);
        else
            inFlight.Enqueue((id, code, content));
    }

    protected override void OnCreate()
    {
        receiver = Owner.Get<clientZaroApp>()!;
        Event.deregisterOut(Arrival, receiver, Arrival);
        Event.registerOut(Arrival, this, nameof(Enqueue));
    }

    protected override void OnFrame()
    {
        if (ZaroClient.app!.IsConnecting())
            AwaitAnswers(ZaroClient.app);
        else
            (stalledFrames, inFlight) = (0, []);
        if (stalledFrames-- > 0)
            return;
        while (inFlight.TryDequeue(out var message))
            receiver.onEventBackFromServer(message.Id, message.Code, message.Content);
    }

    private void AwaitAnswers(ZaroClient client)
    {
        hasEchoed = false;
        client.SendClientCall(Echo);
        for (; client.IsConnecting() && !hasEchoed; Thread.Yield())
            Event.processOutEvents();
    }
}
