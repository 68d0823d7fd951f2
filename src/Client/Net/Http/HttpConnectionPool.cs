namespace GameHost;

/// <summary>The connections that all web requests and downloads share.</summary>
public static class HttpConnectionPool
{
    /// <summary>For files, which follow each other on the same connections.</summary>
    public static HttpClient FileClient { get; private set; } = CreateClient(50);

    /// <summary>For requests that the server may not be sent twice. Each has a connection of its own.</summary>
    internal static HttpClient NoRetryClient { get; private set; } = CreateClient(50, isNoRetry: true);

    /// <summary>Limits the connections to each server. A used handler cannot change its limit, so new requests get a new one.</summary>
    public static void Limit(int perServer) =>
        (FileClient, NoRetryClient) = (CreateClient(perServer), CreateClient(perServer, isNoRetry: true));

    /// <summary>
    /// Asks for a file. The server may just have closed the connections that were at rest, and more of them than the platform tries; then
    /// the request goes out once more, on a new one.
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
            PlaintextStreamFilter = isNoRetry ? NoRetryStream.Wrap : null,
            Proxy = new LoopbackBypassProxy(),
        })
        {
            Timeout = Timeout.InfiniteTimeSpan,
            DefaultRequestHeaders = { ConnectionClose = isNoRetry },
        };
}
