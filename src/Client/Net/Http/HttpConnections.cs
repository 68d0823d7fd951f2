namespace GameHost;

/// <summary>The connections that all web requests and downloads share.</summary>
public static class HttpConnections
{
    /// <summary>For files, which follow each other on the same connections.</summary>
    public static HttpClient Client { get; private set; } = WithLimit(50);

    /// <summary>For requests that the server may not be sent twice. Each has a connection of its own.</summary>
    internal static HttpClient OneTry { get; private set; } = WithLimit(50, isOneTry: true);

    /// <summary>Limits the connections to each server. A used handler cannot change its limit, so new requests get a new one.</summary>
    public static void Limit(int perServer) => (Client, OneTry) = (WithLimit(perServer), WithLimit(perServer, isOneTry: true));

    /// <summary>
    /// Asks for a file. The server may just have closed the connections that were at rest, and more of them than the platform tries; then
    /// the request goes out once more, on a new one.
    /// </summary>
    internal static async Task<HttpResponseMessage> GetFile(string url, CancellationToken stop)
    {
        try
        {
            return await Client.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, stop);
        }
        catch (HttpRequestException failure) when (failure.InnerException is IOException)
        {
            return await OneTry.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, stop);
        }
    }

    private static HttpClient WithLimit(int perServer, bool isOneTry = false) =>
        new(new SocketsHttpHandler
        {
            MaxConnectionsPerServer = perServer,
            PlaintextStreamFilter = isOneTry ? OneTryStream.Guard : null,
            Proxy = new OutwardProxy(),
        })
        {
            Timeout = Timeout.InfiniteTimeSpan,
            DefaultRequestHeaders = { ConnectionClose = isOneTry },
        };
}
