namespace GameHost;

/// <summary>What the host tells the scripts' screens by name. They hear it when the out-events are drained, once a frame.</summary>
internal static class WindowEvents
{
    /// <summary>The out-event that carries them all.</summary>
    public const string Carrier = nameof(clientZaroApp.onWindEventToLua);

    public static void Tell(string news, object? value = null) => Zaro.Event.fireOut(Carrier, [news, value]);
}
