namespace GameHost;

/// <summary>What came of a web request. <see cref="Error"/> is null when it succeeded.</summary>
public sealed class HTTPResponse
{
    public string Response { get; set; } = "";

    public string? Error { get; set; }

    /// <summary>The address that gave this answer.</summary>
    public string Url { get; set; } = "";

    public string GetResponseText() => Response;
}
