using System.Text;
using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>
/// Describes one web request: its address with fallbacks, method, query or body, time-out and retries.
/// The description also counts the attempts, so it serves one request.
/// </summary>
public sealed class HttpData(string url)
{
    /// <summary>Milliseconds until the answer has to begin; only whole seconds count.</summary>
    public int timeout = 5000;

    public string contentType = "application/json;charset=UTF-8";

    private readonly List<string> urls = [url];
    private readonly StringBuilder query = new();
    private JsonObject? content;
    private int urlIndex;
    private int maxRetries = 2;
    private int retriesLeft = 2;

    /// <summary>How often each address is tried again.</summary>
    public int retryCount
    {
        set => maxRetries = retriesLeft = value;
    }

    public string? method
    {
        get;
        set => field = value?.ToUpperInvariant();
    }

    /// <summary>An answer that has begun is given up too, when it falls behind the <see cref="MinTransferRate"/>.</summary>
    internal bool HasMinTransferRate { get; init; }

    public bool IsPost => method == "POST";

    public string body => content is null ? "" : JsonText.Write(content);

    public void AddPostData(string key, string value) => Body[key] = value;

    public void AddPostData(string key1, string key2, string value) => Inside(Body, key1)[key2] = value;

    public void AddPostData(string key1, string key2, string key3, string value) => Inside(Inside(Body, key1), key2)[key3] = value;

    /// <summary>Adds to the query of a GET. Every byte of the value is escaped, as the servers expect it.</summary>
    public void AddGetData(string key, string value)
    {
        query.Append(query.Length == 0 ? '?' : '&').Append(key).Append('=');
        foreach (var part in Encoding.UTF8.GetBytes(value))
            query.Append($"%{part:x2}");
    }

    public void AddCandidateUrl(string url) => urls.Add(url);

    /// <summary>Moves on to the next attempt after a failed one; false when there is none left.</summary>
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

    private static JsonObject Inside(JsonObject outer, string key) => (JsonObject)(outer[key] ??= new JsonObject());
}
