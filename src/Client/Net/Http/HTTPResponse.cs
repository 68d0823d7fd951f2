namespace GameHost;

/// <summary>Result of a web request. <see cref="Error"/> is null on success.</summary>
public sealed class HTTPResponse
{
    public string Response { get; set; } = "";

    public string? Error { get; set; }

    /// <summary>The URL of the attempt that produced this result.</summary>
    public string Url { get; set; } = "";

    public string GetResponseText() => Response;
}
