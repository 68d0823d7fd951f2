using System.Collections.Concurrent;
using System.Net;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace LocalServer;

/// <summary>The account server, which tells the clients of all others, and the update server, which offers the files of a folder.</summary>
internal sealed class WebServer : IDisposable
{
    private const string UpdatePath = "/update/";

    /// <summary>What clients ask the account server for.</summary>
    private const string ServerTable = "9";

    private const int MaxStoredEvents = 100;

    /// <summary>The longest that a client may ask the account server, and how long it may take.</summary>
    private const int MaxRequestLength = 64 * 1024;

    private static readonly TimeSpan RequestTimeout = TimeSpan.FromSeconds(5);

    private const string ServicePage = """
        The game could not get going. Please close it and start it again with ./play.
        If that does not help, remove the folder data/game: it is made anew. Your army is kept in data/players.
        """;

    private readonly ConcurrentQueue<string> events = [];
    private readonly HttpListener listener = new();
    private readonly string updates;
    private readonly int gamePort;
    private readonly JsonObject account;

    public WebServer(int port, string updates, int gamePort, JsonObject account)
    {
        (this.updates, this.gamePort, this.account) = (updates, gamePort, account);
        Address = $"http://127.0.0.1:{port}";
        listener.Prefixes.Add(Address + "/");
        listener.Start();
        new Thread(Accept) { IsBackground = true }.Start();
    }

    public string Address { get; }

    public void Dispose() => listener.Close();

    private void Accept()
    {
        try
        {
            while (true)
            {
                var exchange = listener.GetContext();
                _ = Task.Run(() => HandleRequest(exchange));
            }
        }
        catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException or InvalidOperationException)
        {
            // The server was closed.
        }
    }

    /// <summary>Holds no thread while it waits: some clients never say what they have announced, or take nothing.</summary>
    private async Task HandleRequest(HttpListenerContext exchange)
    {
        try
        {
            using var response = exchange.Response;
            if (exchange.Request.HttpMethod == "POST")
                await HandleAccountRequest(exchange);
            else if (CreatePage(exchange.Request) is { } page)
                SendText(page, response);
            else
                await SendFile(exchange.Request.Url!.AbsolutePath, response);
        }
        catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException)
        {
            // The client has left, or the server was closed.
        }
        catch (Exception exception)
        {
            Log.Failure("a web request", exception);
        }
    }

    /// <summary>The service page, and the publisher's event log: it takes a line, and shows the latest.</summary>
    private string? CreatePage(HttpListenerRequest request) => request.Url!.AbsolutePath switch
    {
        "/help" => ServicePage,
        "/events" => request.QueryString["log"] is { } line ? RecordEvent(line) : string.Join('\n', events),
        _ => null,
    };

    private string RecordEvent(string line)
    {
        events.Enqueue(line);
        if (events.Count > MaxStoredEvents)
            events.TryDequeue(out _);
        return "ok";
    }

    private static void SendText(string text, HttpListenerResponse response)
    {
        response.ContentType = "text/plain; charset=utf-8";
        response.OutputStream.Write(Encoding.UTF8.GetBytes(text));
    }

    private async Task HandleAccountRequest(HttpListenerContext exchange)
    {
        // Else to close it would be to wait for all that was announced.
        exchange.Response.KeepAlive = false;
        var question = new byte[MaxRequestLength];
        var reading = exchange.Request.InputStream.ReadAtLeastAsync(question, question.Length, throwOnEndOfStream: false).AsTask();
        await Task.WhenAny(reading, Task.Delay(RequestTimeout));
        if (reading is { IsCompletedSuccessfully: true, Result: < MaxRequestLength and var length })
            JsonSerializer.Serialize(exchange.Response.OutputStream, AccountReply(JsonNode.Parse(question.AsSpan(0, length))!));
        else
            exchange.Response.StatusCode = (int)HttpStatusCode.BadRequest;
    }

    private JsonObject AccountReply(JsonNode request) =>
        (string?)request["action"] == ServerTable ? Servers() : new JsonObject { ["code"] = 1 };

    private JsonObject Servers()
    {
        var table = account.DeepClone().AsObject();
        table["code"] = 0;
        table["updateUrl"] = Address + UpdatePath;
        table["gameHost"] = "127.0.0.1";
        table["gamePort"] = gamePort;
        return table;
    }

    private async Task SendFile(string path, HttpListenerResponse response)
    {
        var file = path.StartsWith(UpdatePath) ? SafePath.Join(updates, Uri.UnescapeDataString(path[UpdatePath.Length..])) : null;
        if (!File.Exists(file))
        {
            response.StatusCode = (int)HttpStatusCode.NotFound;
            return;
        }
        using var content = File.OpenRead(file);
        response.ContentLength64 = content.Length;
        await content.CopyToAsync(response.OutputStream);
    }
}
