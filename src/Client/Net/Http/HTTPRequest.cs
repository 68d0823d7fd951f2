using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// Runs a web request with its retries and reports the result once, on the main thread. The timeout applies until the response starts;
/// after that the time is unlimited, unless a minimum transfer rate is set.
/// </summary>
public sealed class HTTPRequest(HttpData httpData, Action<HTTPResponse>? callback)
{
    /// <summary>Error code that scripts use for failed requests.</summary>
    public const int ERR_EXCEPTION = -1;

    /// <summary>The response is a zip archive that contains the text.</summary>
    public bool isZip;

    /// <summary>
    /// SHA-256 hash that the text of a zipped response must have. With another hash, the request fails. Null accepts any text.
    /// </summary>
    internal string? Hash { get; init; }

    private readonly LoomManager loom = InstanceManager.Loom;
    private Action<HTTPResponse>? doneCall = callback;
    private Action<long>? downloadCall;
    private HttpAttempt? attempt;
    private Routine? running;

    /// <summary>
    /// When the response last had grown by <see cref="MinTransferRate.Bytes"/> or more: the seconds since the start of the request, and the
    /// bytes received until then. Used to detect a slow response.
    /// </summary>
    private (float Waited, long Bytes)? lastProgress;

    /// <summary>Sets the callback that receives the number of bytes downloaded so far, once per frame.</summary>
    public void SetDownloadEvent(Action<long>? callback) => downloadCall = callback;

    public void Start() => running = loom.StartRoutine(Run());

    public void Retry()
    {
        Clear();
        Start();
    }

    /// <summary>Cancels the request without reporting a result.</summary>
    public void Clear()
    {
        loom.StopRoutine(running);
        attempt?.Abort();
    }

    private IEnumerator Run()
    {
        Task<HTTPResponse> response;
        do
        {
            (attempt, lastProgress) = (new HttpAttempt(httpData, isZip, Hash), null);
            response = Task.Run(attempt.Run);
            for (var waited = 0f; !response.IsCompleted; waited += Time.RealDelta)
            {
                WatchTransferRate(attempt, waited);
                yield return null;
            }
        }
        while (response.Result.Error is not null && httpData.CheckRetryUrl());
        var done = doneCall;
        (doneCall, downloadCall) = (null, null);
        done?.Invoke(response.Result);
    }

    private void WatchTransferRate(HttpAttempt attempt, float waited)
    {
        if (attempt.ReceivedBytes is not { } bytes)
        {
            if (waited > httpData.timeout / 1000)
                attempt.Abort();
            return;
        }
        downloadCall?.Invoke(bytes);
        if (lastProgress is not { } last || bytes - last.Bytes >= MinTransferRate.Bytes)
            lastProgress = (waited, bytes);
        else if (httpData.HasMinTransferRate && waited - last.Waited > MinTransferRate.Timeout.TotalSeconds)
            attempt.Abort();
    }
}
