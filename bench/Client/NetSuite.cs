/*
 * Measures how fast messages get from a socket to their receivers, once with many small ones and
 * once with a big zipped one. Content makes the JSON text, Frame puts the header before it, and
 * Receive sends the bytes through a loopback connection. The server's end writes on another thread
 * while the calling thread runs game frames until the listener has counted all messages.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Engine;
using GameHost;
using Lua;
using Zaro;

namespace Bench;

/// <summary>Time that the game server's messages take from a loopback socket to a listener and a script.</summary>
internal static class NetSuite
{
    private const int MessageId = 20;

    public static void Run()
    {
        var message = Frame(Content(1024), zipped: false);
        Receive("messages_ms", 10_000, [.. Enumerable.Repeat(message, 10_000).SelectMany(m => m)]);
        Receive("big_message_ms", 1, Frame(Content(5 * 1024 * 1024), zipped: true));
    }

    private static void Receive(string name, int count, byte[] bytes)
    {
        using var game = new Game();
        using var lua = new LuaState(_ => null);
        lua.DoString("count = 0; function packet(id, code, content) count = count + #content.items end");
        var host = new SceneObject("GameManager").Add<clientZaroApp>();
        host.initZaroClient();
        host.SetNetPacketCall(lua.GetFunction("packet"));
        var received = 0;
        EventManager.Instance.AddListener<NetMessageEvent>(MessageId, _ => received++);

        // Port 0 lets the system pick a free port. Listening must start before the client
        // connects, and AcceptSocket then blocks until it has.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        ZaroClient.app!.ConnectServer("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
        using var server = listener.AcceptSocket();
        Measure.Milliseconds(name, () =>
        {
            received = 0;
            // Send can block once the socket's buffers are full, so it must not share the thread
            // whose frames take the messages in.
            var sending = Task.Run(() => server.Send(bytes));
            while (received < count)
                game.Frame(0.001);
            sending.Wait();
        });
    }

    /// <summary>A message like the list of a player's items, at least <paramref name="size"/> characters long.</summary>
    private static string Content(int size)
    {
        var text = new StringBuilder($$"""{"e":{{MessageId}},"r":1,"p":{"items":[""");
        // The length is checked before each item, so the text ends with the first item that
        // reaches the size.
        for (var id = 1; text.Length < size; id++)
            text.Append($$"""{{(id > 1 ? "," : "")}}{"id":{{id}},"baseId":{{1000 + id}},"name":"弓箭手","lv":12,"power":3456}""");
        return text.Append("]}}").ToString();
    }

    private static byte[] Frame(string text, bool zipped)
    {
        var content = new MemoryStream();
        // The stream must be closed before the content is read, since GZipStream writes its last
        // bytes only then. ToArray also works on a closed MemoryStream.
        using (Stream target = zipped ? new GZipStream(content, CompressionLevel.Fastest, leaveOpen: true) : new BufferedStream(content))
            target.Write(Encoding.UTF8.GetBytes(text));
        var frame = new byte[6 + content.ToArray().Length];
        // The length leaves out the header of six bytes: 1,000 bytes of content give a frame of
        // 1,006 with 1,000 written here. Byte 4 stays zero.
        BinaryPrimitives.WriteInt32LittleEndian(frame, frame.Length - 6);
        frame[5] = zipped ? (byte)1 : (byte)0;
        content.ToArray().CopyTo(frame, 6);
        return frame;
    }
}
