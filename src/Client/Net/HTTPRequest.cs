using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// Runs a web request with its retries, and reports once, on the main thread. The time-out is that for the beginning of
/// the answer; how long the rest takes is not limited.
/// </summary>
public sealed class HTTPRequest(HttpData httpData, Action<HTTPResponse>? callback)
{
    /// <summary>For the scripts, as the code of a request that failed.</summary>
    public const int ERR_EXCEPTION = -1;

    /// <summary>The answer is a zip archive, which holds the text.</summary>
    public bool isZip;

    private readonly LoomManager loom = InstanceManager.Loom;
    private Action<long>? downloadCall;
    private HttpAttempt? attempt;
    private Routine? running;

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
            attempt = new HttpAttempt(httpData, isZip);
            answer = Task.Run(attempt.Run);
            for (var waited = 0f; !answer.IsCompleted; waited += Time.RealDelta)
            {
                Watch(attempt, waited);
                yield return null;
            }
        }
        while (answer.Result.Error is not null && httpData.CheckRetryUrl());
        callback?.Invoke(answer.Result);
    }

    private void Watch(HttpAttempt attempt, float waited)
    {
        if (attempt.Received is { } bytes)
            downloadCall?.Invoke(bytes);
        else if (waited > httpData.timeout / 1000)
            attempt.Abort();
    }
}
