using System.Buffers.Binary;
using System.Net.Sockets;
using System.Text;
using System.Text.Json.Nodes;
using Engine;
using GameHost;
using Lua;

namespace Zaro;

public sealed partial class ZaroClient
{
    /// <summary>
    /// Requests with an id up to this one can be sent before the player has entered the game. Others are queued until then.
    /// </summary>
    private const int LastIdBeforeGame = 5;

    /// <summary>Ids of requests, such as logins, that are dropped if they cannot be sent at once. All other requests are queued.</summary>
    private static readonly int[] NeverCached = [0, 1, 15, 9999];

    private OrderedDictionary<int, object?[]> queuedRequests = [];
    private int callID;

    /// <summary>Sends a request, or queues it until the server accepts it. The arguments are alternating keys and values.</summary>
    public void SendClientCall(int requestEvent, params object?[] arguments)
    {
        if (!isConnected || (requestEvent > LastIdBeforeGame && !isInGame))
        {
            SaveRequestToCache(requestEvent, arguments);
            return;
        }
        if (arguments.Length % 2 != 0)
        {
            Log.Error("参数个数不正确，应为2的整数倍");
            return;
        }
        var request = new JsonObject { ["e"] = requestEvent, ["c"] = ++callID };
        if (arguments.Length > 0)
        {
            if (ScriptToRequestConverter.From(requestEvent, arguments) is not { } parameters)
                return;
            request["p"] = parameters;
        }
        WriteFrame(JsonText.Write(request));
    }

    public JsonObject AnalyzeTableToJson(LuaTable ltb) => ScriptToRequestConverter.ObjectOf(ltb);

    /// <summary>Queues a request, replacing any queued request with the same id.</summary>
    public void SaveRequestToCache(int requestEvent, params object?[] arguments)
    {
        if (!NeverCached.Contains(requestEvent))
            queuedRequests[requestEvent] = arguments;
    }

    /// <summary>Sends the queued requests in order. Requests that cannot be sent yet are queued again.</summary>
    public void SendRequestToCache()
    {
        var requests = queuedRequests;
        queuedRequests = [];
        foreach (var (requestEvent, arguments) in requests)
            SendClientCall(requestEvent, arguments);
    }

    public void ClearRequestCache() => queuedRequests.Clear();

    private void WriteFrame(string text)
    {
        if (current is not { Connected: true } connection)
        {
            Log.Error("client.connected----->>false");
            return;
        }
        var frame = new byte[MessageFrameReader.HeaderSize + Encoding.UTF8.GetByteCount(text)];
        BinaryPrimitives.WriteInt32LittleEndian(frame, frame.Length - MessageFrameReader.HeaderSize);
        Encoding.UTF8.GetBytes(text, frame.AsSpan(MessageFrameReader.HeaderSize));
        _ = Send(connection, frame);
    }

    /// <summary>Writes a frame. Errors are only logged, because the receiving side detects a lost connection.</summary>
    private static async Task Send(TcpClient connection, byte[] frame)
    {
        try
        {
            await connection.GetStream().WriteAsync(frame);
        }
        catch (Exception exception)
        {
            Log.Error("OnWrite--->>>" + exception.Message);
        }
    }
}
