using Engine;

namespace GameHost;

/// <summary>Prepares what developers use: the view of the update messages on the scene object "GlobalGenerator".</summary>
public sealed class StartUpCommand : ControllerCommand
{
    public override void Execute(Message message) => SceneObject.Find("GlobalGenerator")?.Add<AppView>();
}
