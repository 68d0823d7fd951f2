using System.Net;
using System.Text;
using ResManager;

namespace GameHost;

/// <summary>One attempt of a web request. Runs on network threads; <see cref="HTTPRequest"/> monitors it from the main thread.</summary>
internal sealed class HttpAttempt(HttpData data, bool isZip, string? hash)
{
    /// <summary>
    /// Maximum size of a response in bytes, both compressed and uncompressed; a larger one fails. Resource files, which can be larger, are
    /// downloaded by other code.
    /// </summary>
    private const int MaxSize = 64 * 1024 * 1024;

    private static readonly UriCreationOptions UnmodifiedUri = new() { DangerousDisablePathAndQueryCanonicalization = true };

    private readonly CancellationTokenSource abort = new();
    private volatile LimitedMemoryStream? content;

    /// <summary>Number of bytes of the response that have been received; null until the response begins.</summary>
    public long? ReceivedBytes => content?.Length;

    public void Abort() => abort.Cancel();

    /// <summary>Never throws; errors are returned in the response.</summary>
    public async Task<HTTPResponse> Run()
    {
        var response = new HTTPResponse { Url = data.GetCurUrl() };
        try
        {
            response.Response = await Send(response.Url);
        }
        catch (OperationCanceledException)
        {
            response.Error = "error: time out";
        }
        catch (Exception exception)
        {
            response.Error = "error: " + exception.Message;
        }
        return response;
    }

    private async Task<string> Send(string url)
    {
        using var request = data.IsPost ? Post(url) : CreateQueryRequest(url);
        using var response =
            await HttpConnectionPool.NoRetryClient.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, abort.Token);
        if (response.StatusCode != HttpStatusCode.OK)
            throw new HttpRequestException("StatusCode : " + response.StatusCode);
        content = new LimitedMemoryStream(MaxSize);
        await response.Content.CopyToAsync(content, abort.Token);
        return Encoding.UTF8.GetString(isZip ? Unzip(content.ToArray()) : content.Content);
    }

    private ReadOnlySpan<byte> Unzip(byte[] zip) =>
        hash is null ? ZipUtility.Unpack(zip, MaxSize).ToArray() : ZipUtility.Unpack(zip, hash);

    /// <summary>
    /// Creates a request without a body, usually GET, whose parameters are in the URL. They are sent exactly as they were escaped.
    /// </summary>
    private HttpRequestMessage CreateQueryRequest(string url) =>
        new(HttpMethod.Parse(data.method ?? "GET"), new Uri(new Uri(url).AbsoluteUri + data.GetSB(), UnmodifiedUri));

    private HttpRequestMessage Post(string url)
    {
        var request = new HttpRequestMessage(HttpMethod.Post, url);
        if (data.body.Length == 0)
            return request;
        request.Content = new ByteArrayContent(Encoding.UTF8.GetBytes(data.body));
        request.Content.Headers.TryAddWithoutValidation("Content-Type", data.contentType);
        return request;
    }
}
