namespace GameHost;

/// <summary>The connections that all web requests and downloads share.</summary>
public static class HttpConnections
{
    /// <summary>For files, which can be asked for again: the server may just have closed a connection that was at rest.</summary>
    public static HttpClient Client { get; private set; } = WithLimit(50);

    /// <summary>For requests that the server may not be sent twice.</summary>
    internal static HttpClient OneTry { get; private set; } = WithLimit(50, isOneTry: true);

    /// <summary>Limits the connections to each server. A used handler cannot change its limit, so new requests get a new one.</summary>
    public static void Limit(int perServer) => (Client, OneTry) = (WithLimit(perServer), WithLimit(perServer, isOneTry: true));

    private static HttpClient WithLimit(int perServer, bool isOneTry = false) =>
        new(new SocketsHttpHandler
        {
            MaxConnectionsPerServer = perServer,
            PlaintextStreamFilter = isOneTry ? OneTryStream.Guard : null,
            Proxy = new OutwardProxy(),
        })
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };
}
