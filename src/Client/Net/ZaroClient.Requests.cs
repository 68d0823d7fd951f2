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
    /// <summary>Up to this id a request may be sent before the server has let the player into the game.</summary>
    private const int LastIdBeforeGame = 5;

    /// <summary>Logging in and its like make no sense later: these wait for nothing.</summary>
    private static readonly int[] NeverCached = [0, 1, 15, 9999];

    private OrderedDictionary<int, object?[]> waiting = [];
    private int callID;

    /// <summary>Sends a request with its parameters, key and value in turn, or keeps it until the server may take it.</summary>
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
            if (RequestParameters.From(requestEvent, arguments) is not { } parameters)
                return;
            request["p"] = parameters;
        }
        WriteFrame(JsonText.Write(request));
    }

    public JsonObject AnalyzeTableToJson(LuaTable ltb) => RequestParameters.ObjectOf(ltb);

    /// <summary>A second request of the same id takes the place of the first.</summary>
    public void SaveRequestToCache(int requestEvent, params object?[] arguments)
    {
        if (!NeverCached.Contains(requestEvent))
            waiting[requestEvent] = arguments;
    }

    /// <summary>Sends what waits, in order; what still may not be sent goes on waiting.</summary>
    public void SendRequestToCache()
    {
        var requests = waiting;
        waiting = [];
        foreach (var (requestEvent, arguments) in requests)
            SendClientCall(requestEvent, arguments);
    }

    public void ClearRequestCache() => waiting.Clear();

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

    /// <summary>A failed write is only logged: the reading side notices when the connection is lost.</summary>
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
