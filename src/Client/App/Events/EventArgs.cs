namespace GameHost;

/// <summary>What <see cref="EventManager"/> hands to its listeners.</summary>
public class EventArgs
{
    public object? Parameter { get; set; }
}
