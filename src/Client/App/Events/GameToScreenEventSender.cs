namespace GameHost;

/// <summary>Sends events to the scripts' screens. They are delivered when the out-events are processed, once per frame.</summary>
internal static class GameToScreenEventSender
{
    /// <summary>
    /// Name of the one event by which all events for the scripts' screens are delivered.
    /// Its arguments are the actual event's name and value.
    /// </summary>
    public const string OutEventName = nameof(clientZaroApp.onWindEventToLua);

    public static void Raise(string eventName, object? value = null) => Zaro.Event.fireOut(OutEventName, [eventName, value]);
}
