namespace GameHost;

/// <summary>Events for the scripts' screens. They are delivered when the out-events are processed, once per frame.</summary>
internal static class ScriptScreenNotifier
{
    /// <summary>Name of the out-event through which all events reach the scripts' screens.</summary>
    public const string OutEventName = nameof(clientZaroApp.onWindEventToLua);

    public static void Raise(string eventName, object? value = null) => Zaro.Event.fireOut(OutEventName, [eventName, value]);
}
