using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// Runs a web request with its retries, and reports once, on the main thread. The time-out is that for the beginning of
/// the answer; how long the rest takes is not limited, unless the request is paced.
/// </summary>
public sealed class HTTPRequest(HttpData httpData, Action<HTTPResponse>? callback)
{
    /// <summary>For the scripts, as the code of a request that failed.</summary>
    public const int ERR_EXCEPTION = -1;

    /// <summary>The answer is a zip archive, which holds the text.</summary>
    public bool isZip;

    /// <summary>The SHA-256 of the only text that an archive may hold; null for any.</summary>
    internal string? Hash { get; init; }

    private readonly LoomManager loom = InstanceManager.Loom;
    private Action<HTTPResponse>? doneCall = callback;
    private Action<long>? downloadCall;
    private HttpAttempt? attempt;
    private Routine? running;

    /// <summary>When the answer last took a good step, and how far it was then.</summary>
    private (float Waited, long Bytes)? lastProgress;

    /// <summary>Told, once a frame, how many bytes of the answer have arrived.</summary>
    public void SetDownloadEvent(Action<long>? callback) => downloadCall = callback;

    public void Start() => running = loom.StartRoutine(Run());

    public void Retry()
    {
        Clear();
        Start();
    }

    /// <summary>Gives the request up: it reports nothing any more.</summary>
    public void Clear()
    {
        loom.StopRoutine(running);
        attempt?.Abort();
    }

    private IEnumerator Run()
    {
        Task<HTTPResponse> answer;
        do
        {
            (attempt, lastProgress) = (new HttpAttempt(httpData, isZip, Hash), null);
            answer = Task.Run(attempt.Run);
            for (var waited = 0f; !answer.IsCompleted; waited += Time.RealDelta)
            {
                WatchTransferRate(attempt, waited);
                yield return null;
            }
        }
        while (answer.Result.Error is not null && httpData.CheckRetryUrl());
        var done = doneCall;
        (doneCall, downloadCall) = (null, null);
        done?.Invoke(answer.Result);
    }

    private void WatchTransferRate(HttpAttempt attempt, float waited)
    {
        if (attempt.Received is not { } bytes)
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
