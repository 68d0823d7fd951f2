using System.Text.Json.Nodes;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>The short texts that the host itself shows, in the current language.</summary>
public sealed class TipCenter
{
    private const string FileName = "Config/TipsConfig";

    private static readonly PerGame<TipCenter> Current = new(() => new TipCenter());

    /// <summary>The texts of each tip by language.</summary>
    private readonly Dictionary<string, JsonObject> tipsMap = [];

    public static TipCenter Instance => Current.Value;

    /// <summary>Reads the texts anew, since an update may have brought others. Of two tips with one name the first counts.</summary>
    public void InitTips()
    {
        tipsMap.Clear();
        try
        {
            var file = ResourceLoad.LoadTextAsset(FileName, bAfterRemove: true);
            var tips = file is null ? null : (JsonText.Parse(file.Bytes) as JsonObject)?["tips"] as JsonArray;
            foreach (var tip in tips?.OfType<JsonObject>() ?? [])
                tipsMap.TryAdd(tip["name"].Text(), tip);
        }
        catch (Exception exception)
        {
            // The updater, which can bring better ones, works without texts too.
            Log.Failure(FileName, exception);
        }
    }

    /// <summary>Empty when there is no such tip, or none in this language.</summary>
    public string GetTipStr(string key) =>
        tipsMap.TryGetValue(key, out var tip) && tip[ResourceLoad.GetLanguageMark()] is { } text ? text.Text() : "";

    /// <summary>The tip with details in the places of {0}, {1} and so on; one with a faulty place is shown as it is.</summary>
    public string Format(string key, params ReadOnlySpan<object?> details)
    {
        var text = GetTipStr(key);
        try
        {
            return string.Format(text, details);
        }
        catch (FormatException)
        {
            return text;
        }
    }
}
