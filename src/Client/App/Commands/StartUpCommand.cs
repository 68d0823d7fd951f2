using Engine;

namespace GameHost;

/// <summary>
/// Prepares what developers use: the view of the update messages on the scene object "GlobalGenerator", and the way of socket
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
