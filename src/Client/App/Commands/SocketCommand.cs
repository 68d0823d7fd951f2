namespace GameHost;

/// <summary>Hands a socket message, its id and its bytes, to the scripts.</summary>
public sealed class SocketCommand : ControllerCommand
{
    public override void Execute(Message message)
    {
        if (message.Body is (int id, ByteBuffer bytes))
            Util.CallMethod("Network", "OnSocket", id, bytes);
    }
}
