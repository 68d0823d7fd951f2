namespace GameHost;

/// <summary>Handles the messages with a certain name. A new instance is created for each message.</summary>
public abstract class ControllerCommand
{
    public abstract void Execute(Message message);
}
