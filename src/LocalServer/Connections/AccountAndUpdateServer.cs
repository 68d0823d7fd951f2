using System.Collections.Concurrent;
using System.Net;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace LocalServer;

/// <summary>
/// The account server, which sends the addresses of all servers, and the update server, which offers the files of a folder.
/// </summary>
internal sealed class AccountAndUpdateServer : IDisposable
{
    private const string UpdatePath = "/update/";

    /// <summary>Value of an account request's parameter "action" that asks for the list of servers.</summary>
    private const string ServerListAction = "9";

    private const int MaxStoredEvents = 100;

    /// <summary>Size limit of a request to the account server, in bytes.</summary>
    private const int MaxRequestLength = 64 * 1024;

    private static readonly TimeSpan RequestTimeout = TimeSpan.FromSeconds(5);

    private const string ServicePage = """
        The game could not start. Please close it and start it again with ./play.
        If that does not help, delete the folder data/game. The game creates it again, and your army is kept in data/players.
        """;

    private readonly ConcurrentQueue<string> events = [];
    private readonly HttpListener listener = new();
    private readonly string updates;
    private readonly int gamePort;
    private readonly JsonObject account;

    public AccountAndUpdateServer(int port, string updates, int gamePort, JsonObject account)
    {
        this.updates = updates;
        this.gamePort = gamePort;
        this.account = account;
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
                var context = listener.GetContext();
                _ = Task.Run(() => HandleRequest(context));
            }
        }
        catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException or InvalidOperationException)
        {
            // The server was closed.
        }
    }

    /// <summary>
    /// Responds to a web request with account data, a page or an update file. Blocks no thread while it waits, because some clients never
    /// send the body that they have announced, or never read the response.
    /// </summary>
    private async Task HandleRequest(HttpListenerContext context)
    {
        try
        {
            using var response = context.Response;
            if (context.Request.HttpMethod == "POST")
                await HandleAccountRequest(context);
            else if (CreatePage(context.Request) is { } page)
                SendText(page, response);
            else
                await SendFile(context.Request.Url!.AbsolutePath, response);
        }
        catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException)
        {
            // The client has disconnected, or the server was closed.
        }
        catch (Exception exception)
        {
            Log.Failure("a web request", exception);
        }
    }

    /// <summary>
    /// Returns the text of the page at the request's path: the support page "/help", or "/events", which stores an event of the publisher's
    /// log or lists the latest ones. Null for any other path.
    /// </summary>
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

    private async Task HandleAccountRequest(HttpListenerContext context)
    {
        // With keep-alive, closing the response would wait for the whole announced body.
        context.Response.KeepAlive = false;
        var body = new byte[MaxRequestLength];
        var reading = context.Request.InputStream.ReadAtLeastAsync(body, body.Length, throwOnEndOfStream: false).AsTask();
        await Task.WhenAny(reading, Task.Delay(RequestTimeout));
        if (reading is { IsCompletedSuccessfully: true, Result: < MaxRequestLength and var length })
            JsonSerializer.Serialize(context.Response.OutputStream, AccountReply(JsonNode.Parse(body.AsSpan(0, length))!));
        else
            context.Response.StatusCode = (int)HttpStatusCode.BadRequest;
    }

    private JsonObject AccountReply(JsonNode request) =>
        (string?)request["action"] == ServerListAction ? CreateServerList() : new JsonObject { ["code"] = 1 };

    private JsonObject CreateServerList()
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
        var file = path.StartsWith(UpdatePath) ? SafePathResolver.Join(updates, Uri.UnescapeDataString(path[UpdatePath.Length..])) : null;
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
