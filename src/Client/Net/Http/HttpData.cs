using System.Text;
using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>
/// Describes a web request: URL with fallbacks, method, query or body, timeout and retries. It also counts the attempts, so use each
/// instance for one request only.
/// </summary>
public sealed class HttpData(string url)
{
    /// <summary>Milliseconds until the response must start, rounded down to whole seconds.</summary>
    public int timeout = 5000;

    public string contentType = "application/json;charset=UTF-8";

    private readonly List<string> urls = [url];
    private readonly StringBuilder query = new();
    private JsonObject? content;
    private int urlIndex;
    private int maxRetries = 2;
    private int retriesLeft = 2;

    /// <summary>Number of retries for each URL.</summary>
    public int retryCount
    {
        set => maxRetries = retriesLeft = value;
    }

    public string? method
    {
        get;
        set => field = value?.ToUpperInvariant();
    }

    /// <summary>Whether the request is aborted if its response arrives more slowly than <see cref="MinTransferRate"/>.</summary>
    internal bool HasMinTransferRate { get; init; }

    public bool IsPost => method == "POST";

    public string body => content is null ? "" : JsonText.Write(content);

    public void AddPostData(string key, string value) => Body[key] = value;

    public void AddPostData(string key1, string key2, string value) => GetOrAddObject(Body, key1)[key2] = value;

    public void AddPostData(string key1, string key2, string key3, string value) =>
        GetOrAddObject(GetOrAddObject(Body, key1), key2)[key3] = value;

    /// <summary>Adds a query parameter to a GET request. Every byte of the value is percent-encoded, as the servers expect.</summary>
    public void AddGetData(string key, string value)
    {
        query.Append(query.Length == 0 ? '?' : '&').Append(key).Append('=');
        foreach (var part in Encoding.UTF8.GetBytes(value))
            query.Append($"%{part:x2}");
    }

    public void AddCandidateUrl(string url) => urls.Add(url);

    /// <summary>Advances to the next attempt after a failure; returns false if none is left.</summary>
    public bool CheckRetryUrl()
    {
        if (--retriesLeft >= 0)
            return true;
        if (++urlIndex >= urls.Count)
            return false;
        retriesLeft = maxRetries;
        return true;
    }

    public string GetCurUrl() => urls[urlIndex];

    public string GetSB() => query.ToString();

    private JsonObject Body => content ??= [];

    private static JsonObject GetOrAddObject(JsonObject outer, string key) => (JsonObject)(outer[key] ??= new JsonObject());
}
