using System.IO.Pipelines;
using System.Net.Sockets;
using System.Text.Json.Nodes;
using Engine;
using GameHost;
using Lua;

namespace Zaro;

/// <summary>
/// The connection to the game server. Scripts choose the server, connect, log in and send requests. Network threads fire received messages
/// on <see cref="Event"/>, which the main thread processes.
/// </summary>
public sealed partial class ZaroClient
{
    /// <summary>Maximum number of bytes per read from the network.</summary>
    public const int MAX_READ = 1024 * 1024;

    /// <summary>
    /// Maximum number of server messages that may arrive between two frames. The connection is closed if there are more, which would block
    /// the game.
    /// </summary>
    private const int MaxQueuedMessages = 10_000;

    public static ZaroClient? app;

    /// <summary>Storage for scripts that defer messages.</summary>
    public static List<JsonNode?> netDatas = [];

    /// <summary>
    /// Guards the connection and its state, so that late events of a previous connection are not reported for the new one.
    /// </summary>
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

    /// <summary>Registers an "OnDisconnected" event with a reason, by which any part of the game can close the connection.</summary>
    public void installEvents() => Event.registerOut("OnDisconnected", this, nameof(OnDisconnected));

    /// <summary>Does nothing, because every connection has its own buffers. Kept for scripts that call it.</summary>
    public void initZaroClient() { }

    /// <inheritdoc cref="initZaroClient"/>
    public void OnRegister() { }

    /// <summary>Creates an HTTP request for scripts, which start it themselves.</summary>
    public static HTTPRequest CreateHTTPRequest(HttpData httpData, LuaFunction? f) => new(httpData, response => f?.Notify(response));

    public bool IsConnecting() => isConnected;

    public void OnEnterGameStatus(bool isEnter) => isInGame = isEnter;

    /// <summary>Closes the current connection and starts a new one. "onConnectStatus" reports the result.</summary>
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
            current = null;
            isConnected = false;
            isInGame = false;
        }
    }

    /// <summary>Closes the connection and drops all queued events, including those of other parts of the game.</summary>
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
            if (Event.PendingOutEventCount > MaxQueuedMessages)
                throw new InvalidDataException($"The server sent more than {MaxQueuedMessages} messages before they could be processed.");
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
            Fire(ServerMessage.ConnectionLost);
        }
    }

    private static void Fire(ServerMessage message) =>
        Event.fireOut("onEventBackFromServer", message.Id, message.ReturnCode, message.Content);
}
