namespace LocalServer;

/// <summary>Aborts a request. The client gets the code as the reason, and nothing else that the request would have sent.</summary>
internal sealed class RequestRejectedException(int code) : Exception
{
    public static RequestRejectedException NotPossible => new(2);

    public static RequestRejectedException TooFewCoins => new(3);

    /// <summary>Rejects a request because the player's saved game cannot be read or written.</summary>
    public static RequestRejectedException NotSaved => new(4);

    public int Code { get; } = code;
}
