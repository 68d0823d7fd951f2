namespace GameHost;

/// <summary>The connections that all web requests and downloads share.</summary>
public static class HttpConnections
{
    public static HttpClient Client { get; private set; } = WithLimit(50);

    /// <summary>Limits the connections to each server. A used handler cannot change its limit, so new requests get a new one.</summary>
    public static void Limit(int perServer) => Client = WithLimit(perServer);

    private static HttpClient WithLimit(int perServer) =>
        new(new SocketsHttpHandler { MaxConnectionsPerServer = perServer, ConnectCallback = OneTryStream.Connect })
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };
}
