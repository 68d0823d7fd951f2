using System.Text.Json.Nodes;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>Short texts for the screens that work without scripts, in the current language.</summary>
public sealed class TipCenter
{
    private const string FileName = "Config/TipsConfig";

    private static readonly PerGame<TipCenter> Current = new(() => new TipCenter());

    /// <summary>Tips by name. Each has a text for each language.</summary>
    private readonly Dictionary<string, JsonObject> tipsMap = [];

    public static TipCenter Instance => Current.Value;

    /// <summary>
    /// Loads the texts again, because an update may have changed them. If several tips have the same name, the first counts.
    /// </summary>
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
            // The updater works without texts too, and may download a valid file.
            Log.Failure(FileName, exception);
        }
    }

    /// <summary>An empty string if there is no such tip, or none in this language.</summary>
    public string GetTipStr(string key) =>
        tipsMap.TryGetValue(key, out var tip) && tip[ResourceLoad.GetLanguageMark()] is { } text ? text.Text() : "";

    /// <summary>
    /// Returns the text for a key, with the details in place of {0}, {1} and so on. If the placeholders in the text are invalid, it is
    /// returned unchanged.
    /// </summary>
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
