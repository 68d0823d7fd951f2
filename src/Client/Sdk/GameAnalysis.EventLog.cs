using Engine;
using GameHost;

namespace Vrk;

/// <summary>The publisher's own event log. Only games whose key begins with the publisher's number write into it.</summary>
public sealed partial class GameAnalysis
{
    /// <summary>Address of the log; without one nothing is sent.</summary>
    public static string EventLogUrl { get; set; } = "";

    public static string PublisherGameId { get; set; } = "";

    /// <summary>Writes one event. Nobody waits for the answer.</summary>
    public void KestruneOpenGamePoint(string eventType)
    {
        if (EventLogUrl.Length == 0 || InstanceManager.Url.GetGameKey().Split('_')[0] != PublisherGameId)
            return;
        var device = DeviceUtil.DeviceType;
        var line = string.Join('#', PublisherGameId, device.ToLowerInvariant(), eventType,
            SDKCenter.GetDevice().GetAndroidId(), $"{device}_{DeviceUtil.SystemVersion}");
        Log.Info($"========GameAnalysis   logStr  {line}");
        var data = new HttpData(EventLogUrl) { method = "GET", retryCount = 1 };
        data.AddGetData("gameId", PublisherGameId);
        data.AddGetData("log", line);
        new HTTPRequest(data, r => Log.Info($"========GameAnalysis   response  {r.Error}  {r.GetResponseText()}")).Start();
    }
}
