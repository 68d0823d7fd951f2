using System.IO.Pipelines;
using System.Net.Sockets;
using System.Text.Json.Nodes;
using Engine;
using GameHost;
using Lua;

namespace Zaro;

/// <summary>
/// The one connection to the game server. The scripts choose the server, connect, log in and send requests. What comes
/// back is fired on <see cref="Event"/> from network threads and reaches the game when the main thread drains the bus.
/// </summary>
public sealed partial class ZaroClient
{
    /// <summary>The most that is read from the network at once.</summary>
    public const int MAX_READ = 1024 * 1024;

    /// <summary>A server that sends more between two frames would keep the game busy for ever.</summary>
    private const int MaxQueuedMessages = 10_000;

    public static ZaroClient? app;

    /// <summary>For the scripts, which may set messages aside here.</summary>
    public static List<JsonNode?> netDatas = [];

    /// <summary>Guards the connection and its state, so that nothing of a connection that was left behind is reported.</summary>
    private readonly Lock connectionLock = new();

    private TcpClient? current;
    private volatile bool isConnected;
    private volatile bool isInGame;

    public ZaroClient()
    {
        if (app is not null)
            throw new InvalidOperationException("Only one instance of ZaroClient!");
        app = this;
        netDatas = [];
        installEvents();
    }

    /// <summary>Lets any part of the game drop the connection by firing "OnDisconnected" with a reason.</summary>
    public void installEvents() => Event.registerOut("OnDisconnected", this, nameof(OnDisconnected));

    /// <summary>Does nothing: every connection brings its own buffers. Scripts may ask for fresh ones all the same.</summary>
    public void initZaroClient() { }

    /// <inheritdoc cref="initZaroClient"/>
    public void OnRegister() { }

    /// <summary>The scripts' way to an HTTP request; they start it themselves.</summary>
    public static HTTPRequest CreateHTTPRequest(HttpData httpData, LuaFunction? f) => new(httpData, response => f?.Notify(response));

    public bool IsConnecting() => isConnected;

    public void OnEnterGameStatus(bool isEnter) => isInGame = isEnter;

    /// <summary>Leaves the old connection and begins a new one; "onConnectStatus" tells the result.</summary>
    public void ConnectServer(string host, int port)
    {
        reset();
        var attempt = new TcpClient { NoDelay = true };
        current = attempt;
        Task.Run(() => RunConnection(attempt, host, port));
    }

    public void Close()
    {
        lock (connectionLock)
        {
            current?.Dispose();
            (current, isConnected, isInGame) = (null, false, false);
        }
    }

    /// <summary>Also drops every event that is still queued, those of other parts of the game included.</summary>
    public void reset()
    {
        Close();
        Event.clearFiredEvents();
    }

    public void OnDisconnected(string msg) => OnConnectionLost(current, msg);

    public void OnRemove() => Close();

    public void destroy()
    {
        Log.Info("ZaroClient::destroy()");
        OnRemove();
        Event.deregisterOut(this);
        app = null;
    }

    private async Task RunConnection(TcpClient attempt, string host, int port)
    {
        try
        {
            await attempt.ConnectAsync(host, port);
        }
        catch (Exception exception)
        {
            EndConnecting(attempt, exception);
            return;
        }
        EndConnecting(attempt, exception: null);
        try
        {
            await Receive(attempt);
            OnConnectionLost(attempt, "bytesRead < 1");
        }
        catch (Exception exception)
        {
            OnConnectionLost(attempt, exception.Message);
        }
    }

    private void EndConnecting(TcpClient attempt, Exception? exception)
    {
        lock (connectionLock)
        {
            if (attempt != current)
                return;
            if (exception is not null)
            {
                Close();
                Log.Error($"连接服务器失败! err: {exception}");
            }
            isConnected = exception is null;
            Event.fireOut("onConnectStatus", isConnected);
        }
    }

    private async Task Receive(TcpClient attempt)
    {
        var input = PipeReader.Create(attempt.GetStream(), new StreamPipeReaderOptions(bufferSize: MAX_READ));
        var frames = new MessageFrameReader();
        for (var ended = false; !ended;)
        {
            var read = await input.ReadAsync();
            var bytes = read.Buffer;
            while (frames.TryRead(ref bytes, out var message))
                Deliver(attempt, message);
            input.AdvanceTo(bytes.Start, bytes.End);
            ended = read.IsCompleted;
        }
    }

    private void Deliver(TcpClient attempt, ServerMessage message)
    {
        lock (connectionLock)
        {
            if (attempt != current)
                return;
            if (Event.WaitingOutEvents > MaxQueuedMessages)
                throw new InvalidDataException("The server sends more than anybody can take in.");
            isInGame |= message.EntersGame;
            Fire(message);
        }
    }

    private void OnConnectionLost(TcpClient? attempt, string reason)
    {
        lock (connectionLock)
        {
            if (attempt != current || !isConnected)
                return;
            Close();
            Log.Info("Connection was closed by the server:>" + reason);
            Fire(ServerMessage.Lost);
        }
    }

    private static void Fire(ServerMessage message) =>
        Event.fireOut("onEventBackFromServer", message.Id, message.ReturnCode, message.Content);
}
