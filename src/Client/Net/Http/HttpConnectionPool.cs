namespace GameHost;

/// <summary>HTTP connections shared by all web requests and downloads.</summary>
public static class HttpConnectionPool
{
    /// <summary>
    /// Client for downloading files. It reuses open connections, and repeats a request by itself if the server has closed one.
    /// </summary>
    public static HttpClient FileClient { get; private set; } = CreateClient(50);

    /// <summary>
    /// Client for requests that must not reach the server twice. It opens a new connection for each, because a reused one may fail and lead
    /// to a retry.
    /// </summary>
    internal static HttpClient NoRetryClient { get; private set; } = CreateClient(50, isNoRetry: true);

    /// <summary>
    /// Sets the maximum number of connections that are open to each server at the same time. Replaces the clients, because the limit of a
    /// client in use cannot be changed.
    /// </summary>
    public static void LimitConnections(int perServer) =>
        (FileClient, NoRetryClient) = (CreateClient(perServer), CreateClient(perServer, isNoRetry: true));

    /// <summary>
    /// Requests a file, and returns the response as soon as its headers have arrived. If all reused connections fail because the server has
    /// closed them, sends the request once more on a new connection.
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
