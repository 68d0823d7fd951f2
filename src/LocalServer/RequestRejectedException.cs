namespace LocalServer;

/// <summary>Ends a request with an answer that says why nothing was done.</summary>
internal sealed class RequestRejectedException(int code) : Exception
{
    public static RequestRejectedException NotPossible => new(2);

    public static RequestRejectedException TooFewCoins => new(3);

    /// <summary>The player's file can be read or written no more.</summary>
    public static RequestRejectedException NotSaved => new(4);

    public int Code { get; } = code;
}
