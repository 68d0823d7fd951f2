namespace GameHost;

/// <summary>Payload of messages that the <see cref="EventManager"/> delivers.</summary>
public class EventArgs
{
    public object? Parameter { get; set; }
}
