namespace GameHost;

/// <summary>HTTP connections shared by all web requests and downloads.</summary>
public static class HttpConnectionPool
{
    /// <summary>Client for downloading files. Reuses connections.</summary>
    public static HttpClient FileClient { get; private set; } = CreateClient(50);

    /// <summary>Client for requests that must not be sent twice. Opens a new connection for each.</summary>
    internal static HttpClient NoRetryClient { get; private set; } = CreateClient(50, isNoRetry: true);

    /// <summary>Limits the connections to each server. Creates new clients, as a handler in use cannot change its limit.</summary>
    public static void LimitConnections(int perServer) =>
        (FileClient, NoRetryClient) = (CreateClient(perServer), CreateClient(perServer, isNoRetry: true));

    /// <summary>
    /// Requests a file. If the server has closed the idle connections and the built-in retries have failed too, sends the request again on
    /// a new connection.
    /// </summary>
    internal static async Task<HttpResponseMessage> GetFile(string url, CancellationToken stop)
    {
        try
        {
            return await FileClient.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, stop);
        }
        catch (HttpRequestException exception) when (exception.InnerException is IOException)
        {
            return await NoRetryClient.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, stop);
        }
    }

    private static HttpClient CreateClient(int perServer, bool isNoRetry = false) =>
        new(new SocketsHttpHandler
        {
            MaxConnectionsPerServer = perServer,
            PlaintextStreamFilter = isNoRetry ? HttpRetryPreventingStream.Wrap : null,
            Proxy = new LoopbackBypassProxy(),
        })
        {
            Timeout = Timeout.InfiniteTimeSpan,
            DefaultRequestHeaders = { ConnectionClose = isNoRetry },
        };
}
