namespace GameHost;

/// <summary>What a message of one name does; made anew for every message.</summary>
public abstract class ControllerCommand
{
    public abstract void Execute(Message message);
}
