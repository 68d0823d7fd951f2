namespace GameHost;

/// <summary>Passes the id and the bytes of a socket message to the scripts.</summary>
public sealed class SocketCommand : ControllerCommand
{
    public override void Execute(Message message)
    {
        if (message.Body is (int id, ByteBuffer bytes))
            Util.CallMethod("Network", "OnSocket", id, bytes);
    }
}
