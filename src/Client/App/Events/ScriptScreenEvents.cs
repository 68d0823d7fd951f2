namespace GameHost;

/// <summary>What the host tells the scripts' screens by name. They hear it when the out-events are drained, once a frame.</summary>
internal static class ScriptScreenEvents
{
    /// <summary>The out-event that carries them all.</summary>
    public const string OutEventName = nameof(clientZaroApp.onWindEventToLua);

    public static void Raise(string eventName, object? value = null) => Zaro.Event.fireOut(OutEventName, [eventName, value]);
}
