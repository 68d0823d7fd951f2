using Engine;

namespace GameHost;

/// <summary>
/// Sets up the tools for developers: the display of update messages on the scene object "GlobalGenerator", and the forwarding of socket
/// messages to the scripts.
/// </summary>
public sealed class StartUpCommand : ControllerCommand
{
    public override void Execute(Message message)
    {
        SceneObject.Find("GlobalGenerator")?.Add<AppView>();
        Controller.Instance.RegisterCommand<SocketCommand>(NotiConst.DISPATCH_MESSAGE);
    }
}
