using Engine;
using GameHost;

namespace Vrk;

/// <summary>The publisher's event log. Events are sent only if the game key starts with the publisher's game id.</summary>
public sealed partial class GameAnalysis
{
    /// <summary>Sends one event. The response is only logged.</summary>
    public void KestruneOpenGamePoint(string eventType)
    {
        var urls = InstanceManager.Url;
        if (urls.Resolve(urls.Config.eventLogUrl) is not { } log
            || !int.TryParse(urls.GetGameKey().Split('_')[0], out var gameId) || gameId != urls.Config.publisherGameId)
            return;
        var device = DeviceUtil.DeviceType;
        var line = string.Join('#', gameId, device.ToLowerInvariant(), eventType,
            SDKCenter.GetDevice().GetAndroidId(), $"{device}_{DeviceUtil.SystemVersion}");
        Log.Info($"========GameAnalysis   logStr  {line}");
        var data = new HttpData(log) { method = "GET", retryCount = 1 };
        data.AddGetData("gameId", $"{gameId}");
        data.AddGetData("log", line);
        new HTTPRequest(data, r => Log.Info($"========GameAnalysis   response  {r.Error}  {r.GetResponseText()}")).Start();
    }
}
